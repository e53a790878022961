import { afterEach, expect, test, vi } from 'vitest';
import { closeOverlays } from './overlays.ts';

afterEach(() => vi.unstubAllGlobals());

class Dialog extends EventTarget {
  open = true;
  constructor(readonly asks?: () => void) {
    super();
    this.addEventListener('cancel', (event) => {
      if (!asks) return;
      event.preventDefault();
      asks();
    });
  }
  matches() {
    return this.open;
  }
  close() {
    this.open = false;
    this.dispatchEvent(new Event('close'));
  }
}

test.each([
  ['once the player agrees to lose what they made', true, [false, false]],
  ['not when they go on with it', false, [true, true]],
])('windows below one that asks first close, too, %s', async (_, agrees, areOpen) => {
  const question = new Dialog();
  const centre = new Dialog();
  const maker = new Dialog(() => all.push(question));
  const all = [centre, maker];
  vi.stubGlobal('HTMLDialogElement', Dialog);
  vi.stubGlobal('document', { querySelectorAll: () => all.filter(({ open }) => open) });
  closeOverlays();
  expect([centre.open, maker.open], 'while they are asked').toEqual([true, true]);
  if (agrees) maker.open = false;
  question.close();
  await new Promise((done) => setTimeout(done));
  expect([centre.open, maker.open]).toEqual(areOpen);
});
