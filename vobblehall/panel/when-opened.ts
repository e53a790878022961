import { describeFailure, part } from '../core/parts.ts';
import { zezoPanel } from '../map/showing.ts';
import { el } from '../shared/elements.ts';
import { v3Btn } from './kit.ts';

/** Loads a screen, or a part of one, when it is first shown. "soon" preloads it while the page is idle. */
export function whenOpened<More extends unknown[]>(
  load: () => Promise<{ screen(body: HTMLElement, ...more: More): void; install?(): void }>,
  when?: 'soon',
) {
  const file = part(load);
  if (when) file.preload();
  let missing: ReturnType<typeof describeFailure> | undefined;
  return (body: HTMLElement, ...more: More) => {
    if (file.loaded) return file.loaded.screen(body, ...more);
    const content = missing ? failureBox(missing) : placeholder();
    body.append(content);
    const showAgain = () => content.isConnected && zezoPanel();
    file.load().then(showAgain, (failure) => {
      const before = missing?.text;
      missing = describeFailure(failure);
      if (missing.text !== before) showAgain();
    });
  };

  function failureBox({
    text,
    action = { text: 'Try again', press: tryAgain },
  }: ReturnType<typeof describeFailure>) {
    const box = el('div', 'cnone');
    box.append(el('p', null, text));
    v3Btn(box, action.text, action.press, 'ghost');
    return box;
  }

  function tryAgain() {
    missing = undefined;
    zezoPanel();
  }
}

export function placeholder() {
  const box = el('div', 'ccoming');
  box.append(el('div', 'cwait'), el('div', 'cwait'), el('div', 'cwait'));
  return box;
}
