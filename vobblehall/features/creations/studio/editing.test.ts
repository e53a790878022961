/*
 * Tests picking and the tools together on a small cube of 2 × 2 × 2 cells in a model of 8 × 8 × 8.
 * Points are given in cells and projected to the picture, so that `pickAt` has to find the way
 * back. The expected hits then serve as input for `applyTool`.
 */
import { expect, test } from 'vitest';
import { vxBounds, vxGet, vxNew, vxPal, vxSet } from '../../../../records/creations/voxels.ts';
import { CELL_HEIGHT, modelView } from '../models/model-view.ts';
import { applyTool, type ToolState } from './editing.ts';
import { type Hit, pickAt } from './picking.ts';

const hand: ToolState = { tool: 'paint', colour: '#3a6df0', material: 'matte', mirror: false, brush: 1 };

function cubeAt(x: number, y: number, z: number) {
  const model = vxNew(8, 8, 8);
  const red = vxPal(model, '#e84142');
  for (const dx of [0, 1])
    for (const dy of [0, 1]) for (const dz of [0, 1]) vxSet(model, x + dx, y + dy, z + dz, red);
  return model;
}

/**
 * Projects a point as seen after the rotation, so the same coordinates suit all four sides of the
 * symmetrical cube.
 */
function look(model: ReturnType<typeof vxNew>, rot: number) {
  const view = modelView(model, { a: 10, rot, pad: 0 });
  const seenAt = (x: number, y: number, z: number) =>
    pickAt(model, view, view.O[0] + (x - y) * 10, view.O[1] + (x + y) * 5 - z * CELL_HEIGHT * 10);
  return { view, seenAt };
}

test('finds the visible block at a point, from every side', () => {
  const model = cubeAt(3, 3, 0);
  for (const rot of [0, 1, 2, 3]) {
    const { seenAt } = look(model, rot);
    expect(seenAt(4.5, 4.5, 2)).toEqual({ v: [4, 4, 1], n: [0, 0, 1] });
    expect(seenAt(5, 4.5, 0.5)).toEqual({ v: [4, 4, 0], n: [1, 0, 0] });
    expect(seenAt(4.5, 5, 0.5)).toEqual({ v: [4, 4, 0], n: [0, 1, 0] });
    // Beside the cube, the line of sight ends on the ground, which has z = -1. Outside the grid,
    // it hits nothing.
    expect(seenAt(7.5, 7.5, 0)).toEqual({ v: [7, 7, -1], n: [0, 0, 1] });
    expect(seenAt(-1, -1, 0)).toBeNull();
  }
});

test('paints and removes existing blocks, adds in front of them, and detects no change', () => {
  const model = cubeAt(3, 3, 0);
  const { view } = look(model, 0);
  const top: Hit = { v: [4, 4, 1], n: [0, 0, 1] };
  // A brush of 3 covers 3 to 5 in x and y, and goes down from z = 1. That includes the whole cube,
  // and the empty cells around it must stay empty.
  const blue = applyTool(model, view, top, { ...hand, brush: 3 });
  expect(vxBounds(blue)).toEqual(vxBounds(model));
  expect([...new Set(blue.d)].map((pair) => blue.p[pair]?.[0])).toEqual([undefined, '#3a6df0']);
  expect(vxGet(model, 4, 4, 1)).toBe(1);
  // Painting the same colour again must return the same object, as callers detect changes by
  // identity.
  expect(applyTool(blue, view, top, { ...hand, brush: 3 })).toBe(blue);

  // The mirror works across x only: 8 - 1 - 4 = 3, so a cell also appears at (3, 4, 2), but none
  // at (4, 3, 2).
  const taller = applyTool(model, view, top, { ...hand, tool: 'add', mirror: true });
  expect([vxGet(taller, 4, 4, 2), vxGet(taller, 3, 4, 2), vxGet(taller, 4, 3, 2)].map(Boolean)).toEqual([
    true,
    true,
    false,
  ]);
  // There is no block to paint on the ground, but adding fills the cell above it, at z = 0.
  const ground: Hit = { v: [0, 0, -1], n: [0, 0, 1] };
  expect(applyTool(model, view, ground, hand)).toBe(model);
  expect(vxGet(applyTool(model, view, ground, { ...hand, tool: 'add' }), 0, 0, 0)).toBeTruthy();
  expect(vxBounds(applyTool(model, view, top, { ...hand, tool: 'erase', brush: 3 }))).toBeNull();
});

test('replaces unused colours when the palette is full', () => {
  let model = cubeAt(3, 3, 0);
  const { view } = look(model, 0);
  // Paints one cell in 89 colours, from 10 to 98. All but the last fall out of use, so they can be
  // removed once the palette has more than 50 entries.
  for (let colour = 10; colour < 99; colour++)
    model = applyTool(model, view, { v: [4, 4, 1], n: [0, 0, 1] }, { ...hand, colour: `#0000${colour}` });
  expect(model.p[vxGet(model, 4, 4, 1)]).toEqual(['#000098', 'matte']);
});
