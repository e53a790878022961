/*
 * Checks the smooth renderer on small boxes, without workers or a canvas. boxOf builds a model
 * with one material, and draw takes it through modelView, vxPrep and drawRows as the worker code
 * does, then splits the bytes into pixels. The tests compare counts, opacities and colours instead
 * of stored pictures.
 */
import { expect, test } from 'vitest';
import {
  type Material,
  type VoxelModel,
  vxNew,
  vxPal,
  vxSet,
} from '../../../../../records/creations/voxels.ts';
import { modelView } from '../model-view.ts';
import { vxPrep } from './field.ts';
import { drawRows, sizeOf } from './rows.ts';

const LAWN = '#3dbb5c';

function boxOf(material: Material, [width, depth, height]: [number, number, number]) {
  const model = vxNew(8, 8, 8);
  const pair = vxPal(model, LAWN, material);
  // The box starts at (2, 2, 1), so it floats one layer above the ground and has room for 6 × 6 ×
  // 7 cells.
  for (let x = 0; x < width; x++)
    for (let y = 0; y < depth; y++) for (let z = 0; z < height; z++) vxSet(model, x + 2, y + 2, z + 1, pair);
  return model;
}

function draw(model: VoxelModel, { sm = 0.38, isNight = false, hasShadow = false, rot = 0 } = {}) {
  const view = modelView(model, { a: 6, rot });
  const shot = { view, ss: 1, isNight, hasShadow };
  const [width, height] = sizeOf(shot);
  const field = vxPrep(model, rot, sm);
  const rows = drawRows(field, shot, 0, height);
  const pixels = Array.from({ length: width * height }, (_, index) => [
    ...rows.pixels.subarray(4 * index, 4 * index + 4),
  ]) as [number, number, number, number][];
  return { field, shot, height, rows, pixels, seen: pixels.filter(([, , , opacity]) => opacity > 0) };
}

test('shows nothing of an empty model, and a single block however smooth it is', () => {
  expect(draw(vxNew(8, 8, 8), { hasShadow: true }).seen).toEqual([]);
  // Smoothing alone would leave the block a density of 0.45 + 0.55 / 7, about 0.53, hardly above
  // the surface at 0.5. vxPrep raises it to 0.95.
  expect(draw(boxOf('matte', [1, 1, 1]), { sm: 0.55 }).seen.length).toBeGreaterThan(5);
});

test('lets neither the ground shine through glass nor lawns turn neon in the sun', () => {
  const glass = draw(boxOf('glass', [4, 4, 5]));
  expect(new Set(glass.seen.map(([, , , opacity]) => opacity))).toEqual(new Set([255]));
  const greens = draw(boxOf('matte', [4, 4, 1])).seen.map(([, green]) => green);
  // 0xbb is the green channel of LAWN, so the brightest green must stay below about 243.
  expect(Math.max(...greens) / 0xbb).toBeLessThan(1.3);
});

test('lays a soft shadow beside a model', () => {
  const bare = draw(boxOf('matte', [3, 3, 6]));
  const shaded = draw(boxOf('matte', [3, 3, 6]), { hasShadow: true });
  const soft = shaded.seen.filter(([, , , opacity]) => opacity < 255);
  // The shadow may only add pixels where nothing was drawn before, and all of them must be
  // translucent.
  expect(shaded.seen.length - bare.seen.length).toBe(soft.length);
  expect(soft.length).toBeGreaterThan(20);
  // shadeGround limits the darkness to 0.55, which is about 140 of 255.
  expect(Math.max(...soft.map(([, , , opacity]) => opacity))).toBeLessThanOrEqual(141);
});

test('lights a pane as a whole at night, from every side', () => {
  const looks = [0, 1, 2, 3].map((rot) => {
    const { seen, rows } = draw(boxOf('glass', [3, 1, 3]), { isNight: true, rot });
    const lit = seen.filter(([red, , blue]) => red > 200 && red > 2 * blue).length;
    return { isLit: lit > seen.length / 4, hasGlow: Boolean(rows.glow) };
  });
  // Whether this pane is lit is left to the hash. The test only demands that all four rotations
  // agree, and that a glow appears exactly when the pane is lit.
  expect(new Set(looks.map(({ isLit }) => isLit)).size).toBe(1);
  expect(looks.every(({ isLit, hasGlow }) => isLit === hasGlow)).toBe(true);
});

test('draws any rows as they are in the whole picture', () => {
  const { field, shot, height, rows } = draw(boxOf('gold', [4, 2, 3]), { hasShadow: true });
  const middle = Math.floor(height / 2);
  // The end of a range is exclusive, so the middle row belongs to the second half alone.
  const halves = [drawRows(field, shot, 0, middle), drawRows(field, shot, middle, height)];
  expect(halves.flatMap(({ pixels }) => [...pixels])).toEqual([...rows.pixels]);
});
