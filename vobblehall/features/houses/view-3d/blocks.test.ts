import { expect, test } from 'vitest';
import { Model } from '../../../../art/kit/model.ts';
import { vxNew, vxPal, vxSet } from '../../../../records/creations/voxels.ts';
import { buildBlocks } from './blocks.ts';
import { shapeOf } from './shape.ts';

test('a model of blocks stands on the floor of its cell, without hidden blocks', () => {
  const blocks = vxNew(20, 20, 26);
  const red = vxPal(blocks, '#ff0000');
  for (let at = 0; at < 27; at++)
    vxSet(blocks, 8 + (at % 3), 8 + (Math.floor(at / 3) % 3), 5 + Math.floor(at / 9), red);
  const model = new Model('work 1', 1, true);
  buildBlocks(model, blocks);
  const shape = shapeOf(model);
  const along = (axis: number) => [...(shape?.position ?? [])].filter((_, at) => at % 3 === axis);
  const reach = [0, 1, 2].map((axis) => [Math.min(...along(axis)), Math.max(...along(axis))]);
  expect(reach).toEqual([
    [expect.closeTo(-0.43), expect.closeTo(0.43)],
    [expect.closeTo(0), expect.closeTo(0.86)],
    [expect.closeTo(-0.43), expect.closeTo(0.43)],
  ]);
  // Nine rows of blocks. The hidden block in the middle splits one of them in two.
  expect(shape?.position.length).toBe(10 * 6 * 2 * 3 * 3);
});
