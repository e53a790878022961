/*
 * Checks that fractional and scaled sizes become whole cells, by drawing into a fresh model and
 * comparing the filled cells, the inclusive bounds and the returned value.
 */
import { expect, test } from 'vitest';
import { vxBounds, vxNew } from '../../../../records/creations/voxels.ts';
import { shapesIn } from './shapes.ts';

function drawn(draw: (shapes: ReturnType<typeof shapesIn>, pair: number) => unknown, scale = 1) {
  const model = vxNew(20, 20, 26);
  const shapes = shapesIn(model, scale);
  const answer = draw(shapes, shapes.pi('#e84142'));
  return { answer, bounds: vxBounds(model), cells: model.d.filter(Boolean).length };
}

// From 5.4 to 5.6 the edges round to 5 and 6, so one layer is filled. From 5 to 5.1 both round to
// 5, so nothing is.
test.each([
  ['thinner than a layer', [4, 4, 5, 6, 6, 5.1], 0, null],
  ['over the middle of one', [4, 4, 5.4, 6, 6, 5.6], 4, [4, 4, 5, 5, 5, 5]],
  ['as thick as a cell, between two', [9.5, 9.5, 0, 10.5, 10.5, 1], 1, [10, 10, 0, 10, 10, 0]],
] as const)('a box %s', (_, [x0, y0, z0, x1, y1, z1], cells, bounds) => {
  expect(drawn(({ box }, pair) => box(x0, y0, z0, x1, y1, z1, pair))).toMatchObject({ cells, bounds });
});

test('parts that are one cell thick stay so in a small model', () => {
  expect(drawn(({ box }, pair) => box(4, 4, 5, 5, 5, 6, pair), 0.5).cells).toBe(1);
});

// Along x, half of the depth from 4 to 10 is 3, so layers 7 to 9 are filled and 10 is returned.
test.each([
  [true, [2, 4, 7, 11, 9, 9]],
  [false, [2, 4, 7, 11, 9, 11]],
] as const)('a roof rises in steps to its ridge, along x: %s', (isAlongX, bounds) => {
  const roof = drawn(({ gable }, pair) => gable(2, 4, 12, 10, 7, pair, isAlongX));
  expect(roof).toMatchObject({ bounds, answer: bounds[5] + 1 });
});
