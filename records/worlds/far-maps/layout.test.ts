import { expect, test } from 'vitest';
import { type FarMap, XLOTS, XMARK, XN, xGround, xLot, xLotAt } from './layout.ts';

test.each<[FarMap, number, number, string]>([
  ['snow', 6, 14, 'L'],
  ['snow', 5, 13, 'r'],
  ['neon', 30, 33, 'r'],
  ['snow', 34, 12, 'slope'],
  ['snow', 35, 12, 'f'],
  ['snow', 33, 28, 'heli'],
  ['snow', 33, 19, 'ice'],
  ['snow', 32, 19, 'f'],
  ['neon', 31, 20, 'f'],
  ['neon', 32, 20, 'sea'],
  ['neon', 31, 11, 'plaza'],
  ['neon', 32, 11, 'sea'],
  ['neon', 1, 5, 'f'],
])('on %s, the cell %i, %i is %s', (map, u, v, ground) => {
  expect(xGround(map, u, v)).toBe(ground);
});

test.each<FarMap>(['snow', 'neon'])('nothing on %s overlaps', (map) => {
  const spots = [...XLOTS, ...XMARK[map]];
  for (const spot of spots) {
    expect(xLot(map, spot.slot)).toBe(spot);
    for (let u = spot.u0; u < spot.u0 + spot.du; u++)
      for (let v = spot.v0; v < spot.v0 + spot.dv; v++) {
        expect(xLotAt(map, u, v)).toBe(spot);
        expect(Math.max(u, v)).toBeLessThan(XN);
      }
  }
  expect(xLot('snow', 203)).toBeUndefined();
  expect(xLot('neon', 203)).toMatchObject({ code: 'arena', u0: 15 });
});
