import { expect, test } from 'vitest';
import {
  readVoxels,
  type VoxelText,
  vxBounds,
  vxDec,
  vxEnc,
  vxGet,
  vxHash,
  vxNew,
  vxPal,
  vxSet,
} from './voxels.ts';

test('stores a model as runs of the pairs that it uses, and reads the same model back', () => {
  const model = vxNew(20, 20, 26);
  expect(vxEnc(model)).toEqual({ s: [20, 20, 26], p: [], d: '.10400' });
  expect(vxBounds(model)).toBeNull();

  vxPal(model, '#000000');
  const red = vxPal(model, '#E84142', 'neon');
  vxSet(model, 2.5, 1, 0, red);
  vxSet(model, 4, 1, 0, red);
  vxSet(model, -0.6, 0, 0, red);
  const text = vxEnc(model);
  expect(text).toEqual({ s: [20, 20, 26], p: [['#e84142', 'neon']], d: '.23a2.10375' });
  expect(vxBounds(model)).toEqual([3, 1, 0, 4, 1, 0]);

  const read = vxDec(readVoxels(text) as VoxelText);
  expect(vxGet(read, 3, 1, 0)).toBe(1);
  expect(vxGet(read, 20, 1, 0)).toBe(0);
  expect(vxEnc(read)).toEqual(text);
});

test('reads runs that are too short, too long, or have unknown pairs', () => {
  const cells = (d: string) => [...vxDec({ s: [2, 1, 2], p: [['#000000', 'matte']], d }).d];
  expect(cells('.a2.')).toEqual([0, 1, 1, 0]);
  expect(cells('a')).toEqual([1, 0, 0, 0]);
  expect(cells('12a0a99b')).toEqual([0, 0, 1, 1]);
  expect(cells('!3b')).toEqual([0, 0, 0, 2]);
});

test('a full palette returns its last pair for new ones', () => {
  const model = vxNew(1, 1, 1);
  const pairs = Array.from({ length: 60 }, (_, index) => vxPal(model, `#0000${10 + index}`));
  expect(pairs.slice(49)).toEqual([50, 51, 51, 51, 51, 51, 51, 51, 51, 51, 51]);
  expect(vxPal(model, '#000012')).toBe(3);
});

test('returns the same random number for the same place everywhere', () => {
  expect([vxHash(0, 0, 0), vxHash(1, 2, 3), vxHash(-4, 5, 60)]).toMatchInlineSnapshot(`
    [
      0,
      0.5767205737065524,
      0.782413381151855,
    ]
  `);
});

test('takes only sizes, colours and materials that every page can draw', () => {
  const model = { s: [20, 20, 26], p: [['#e84142', 'matte']], d: 'a.10399' };
  expect(readVoxels({ ...model, more: '<b>' })).toEqual(model);
  const refused = [
    null,
    'a',
    { ...model, s: [9999, 9999, 9999] },
    { ...model, s: ['20', '20', [26]], d: 'a'.repeat(10_401) },
    { ...model, p: [['url(x)', 'matte']] },
    { ...model, p: [['#e84142', 'lava']] },
    { ...model, p: Array(52).fill(model.p[0]) },
    { ...model, d: '.10400' },
    { ...model, d: 'a<b>' },
    { ...model, d: ['a'] },
  ];
  expect(refused.map(readVoxels)).toEqual(refused.map(() => null));
});
