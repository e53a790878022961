import { afterEach, expect, test } from 'vitest';
import { GP, GR, GT, GTi, grDir, RD, RO } from './projection.ts';

afterEach(() => {
  Object.assign(GR, { r: 0, up: false });
});

test.each([
  [0, [0, 0], [0, 0], 'px'],
  [1, [2528, 1264], [0, 79], 'pz'],
  [2, [0, 2528], [79, 79], 'nx'],
  [3, [-2528, 1264], [79, 0], 'nz'],
] as const)(
  'turn %i: the first plot, the plot drawn first, the way "px" faces',
  (r, corner, back, facing) => {
    Object.assign(GR, { r, up: true });
    expect(GP(0, 0)).toEqual(corner);
    expect(RD(back[0], back[1])).toBe(0);
    expect([grDir('px'), grDir('car')]).toEqual([facing, 'car']);
    const [dx, dy] = RO(1, 0);
    const [x, y] = GP(5, 5);
    const neighbour = GP(6, 5);
    GR.r = 0;
    expect(GP(dx, dy)).toEqual([neighbour[0] - x, neighbour[1] - y]);
  },
);

test('drawings on the ground use unrotated coordinates, and rotate as a whole', () => {
  Object.assign(GR, { r: 3, up: false });
  expect([GP(2, 7), grDir('px'), RO(1, 0)]).toEqual([[-160, 144], 'px', [1, 0]]);
  expect(GTi(...GT(123, 45))).toEqual([123, 45]);
});
