/*
 * Checks which cell and piece `hoverAt` finds when walls and tall pieces hide what lies behind
 * them. A fake view replaces the drawing: it shifts a point by a fixed amount per storey of height
 * and treats every wall as high. The editor is real, but its mode only has `stored`.
 */
import { expect, test } from 'vitest';
import type { HouseDesign } from '../../../../records/houses/house-design.ts';
import { newEditor } from './editor.ts';
import { hoverAt } from './hover.ts';
import type { BuilderMode } from './mode.ts';
import type { BuilderView } from './view.ts';

/** Like the flat view, in which the same point of the page lies 1.875 cells nearer for each storey of height. */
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
])('a finger %s selects the cell that is visible there', (_, [x = 0, y = 0], cell) => {
  // Only the two back walls, along y = 2 and x = 2. At [3.5, 1], the point half a storey up is
  // [4.44, 1.94], which hits the wall at [4, 2] and selects the cell before it.
  const stored: HouseDesign = {
    w: [2, 3, 4, 5].flatMap((at) => [[at, 2, 'h'] as const, [2, at, 'v'] as const]),
  };
  const editor = newEditor({ stored: () => stored } as BuilderMode);
  expect(hoverAt(view, editor, x, y)?.cell).toEqual(cell);
});

test.each([
  ['the trunk of a tree', 'tree', 0.2, [5, 5]],
  ['its crown', 'tree', 1, [5, 5]],
  ['the light of a garden lamp', 'lamp', 0.9, [5, 5]],
  ['the air above a bush', 't_bush', 1, null],
] as const)('a finger on %s selects what is visible there', (_, code, up, item) => {
  const editor = newEditor({ stored: () => ({ g: [[5, 5, code]] }) } as unknown as BuilderMode);
  // Chosen so that the point at height `up` is right over the middle of cell [5, 5].
  const position = 5.5 - 1.875 * up;
  expect(hoverAt(view, editor, position, position)?.item).toEqual(item);
});

test.each([
  ['the flowers behind it', [4, 4, 'flowers'], [4, 4]],
  ['it where nothing else is seen', [0, 0, 'flowers'], [5, 5]],
] as const)('a finger beside the light of a garden lamp selects %s', (_, flowers, item) => {
  const editor = newEditor({ stored: () => ({ g: [[5, 5, 'lamp'], flowers] }) } as unknown as BuilderMode);
  // The light is missed by about 0.3 cells, more than its radius of 0.2. Then the search goes up
  // from the floor, where [4.1, 4.5] is the flowers' cell. Without them, the point half a storey
  // up is in the lamp's cell.
  expect(hoverAt(view, editor, 4.1, 4.5)?.item).toEqual(item);
});
