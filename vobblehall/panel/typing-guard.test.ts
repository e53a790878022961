import { expect, test, vi } from 'vitest';
import { tileCard, zezoPanel } from '../map/showing.ts';
import { openScreen } from './screens.ts';
import { install } from './typing-guard.ts';

test.each([
  ['a message, the plot above it still updates', false, 1],
  ['on the card of a plot, that stays as it is', true, 0],
])('while the player writes %s', (_, isInCard, times) => {
  const [build, showCard] = [vi.fn(), vi.fn()];
  const field = { matches: () => true };
  const panel = Object.assign(new EventTarget(), { dataset: { v: openScreen() }, contains: () => true });
  const parts: Record<string, object> = { cpanel: panel, ctile: { contains: () => isInCard } };
  vi.stubGlobal('window', new EventTarget());
  vi.stubGlobal('document', {
    activeElement: field,
    getElementById: (id: string) => parts[id],
    querySelector: () => null,
  });
  zezoPanel.wrap('test', () => build);
  tileCard.wrap('test', () => showCard);
  install();
  zezoPanel();
  expect(build).not.toHaveBeenCalled();
  expect(showCard).toHaveBeenCalledTimes(times);
});
