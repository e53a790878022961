import { expect, test } from 'vitest';
import type { HouseDesign } from '../../../../records/houses/house-design.ts';
import { newEditor } from './editor.ts';
import { hoverAt } from './hover.ts';
import type { BuilderMode } from './mode.ts';
import type { BuilderView } from './view.ts';

/** As the flat view: a storey higher, the same point of the page lies 1.875 cells nearer. */
const view = {
  placeAt: (x: number, y: number, _: unknown, up = 0) => [x + 1.875 * up, y + 1.875 * up],
  isTall: () => true,
} as unknown as BuilderView;

test.each([
  ['on the floor', [4.5, 4.5], [4, 4]],
  ['on the wall behind a room', [3.5, 1], [4, 2]],
  ['at the foot of that wall', [3.5, 1.9], [3, 2]],
  ['on the wall beside it', [1, 3.5], [2, 4]],
  ['on the grass before the house', [7.5, 7.5], [7, 7]],
])('a finger %s means the cell that is seen there', (_, [x = 0, y = 0], cell) => {
  const stored: HouseDesign = {
    w: [2, 3, 4, 5].flatMap((at) => [[at, 2, 'h'] as const, [2, at, 'v'] as const]),
  };
  const editor = newEditor({ stored: () => stored } as BuilderMode);
  expect(hoverAt(view, editor, x, y)?.cell).toEqual(cell);
});
