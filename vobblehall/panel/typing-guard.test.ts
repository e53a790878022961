import { expect, test, vi } from 'vitest';
import { tileCard, zezoPanel } from '../map/showing.ts';
import { openScreen } from './screens.ts';
import { install } from './typing-guard.ts';

test.each([
  ['writes a message, the plot above it still updates', 'textarea', false, 1],
  ['writes on the card of a plot, that stays as it is', 'textarea', true, 0],
  ['mixes a colour, the plot above it still updates', '[type=color]', false, 1],
])('while the player %s', (_, kind, isInCard, times) => {
  const [build, showCard] = [vi.fn(), vi.fn()];
  const field = { matches: (selector: string) => selector.startsWith(kind) || selector.endsWith(kind) };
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
