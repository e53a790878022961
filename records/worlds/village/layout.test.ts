/*
 * Pins the Village's computed geometry to known numbers. Lots, beds and decor are checked against
 * their reverse lookups and the grid, so moving a lane, lot, road or field shows up here.
 */
import { expect, test } from 'vitest';
import { vAt, vGrid } from './grid.ts';
import { bedAt, bedsOf, homeAt, vBed, vDecoSlots, vLot, vLots } from './layout.ts';

test('lots lie on both sides of their lanes', () => {
  const rows = [1, 3, 11, 16, 24].map((id) => {
    const lot = vLot(id);
    return lot && [lot.size, lot.u0, lot.v0, lot.v1, lot.gv0, lot.hu, lot.hv, bedsOf(lot)].join(' ');
  });
  expect(rows).toEqual([
    'S 4 5 8 5 5 7 6',
    'L 12 4 8 4 14 7 12',
    'L 34 16 20 16 36 19 12',
    'M 38 22 26 24 39 23 9',
    'M 17 38 42 40 18 39 9',
  ]);
});

test('beds and decor have cells of their own, found again by a tap', () => {
  for (const lot of vLots()) {
    const beds = Array.from({ length: bedsOf(lot) }, (_, index) => vBed(lot, index + 1));
    expect(beds.map(([u, v]) => bedAt(lot, u, v))).toEqual(beds.map((_, index) => index + 1));
    const cells = [...beds, ...vDecoSlots(lot), [lot.hu, lot.hv] as const];
    // Beds, w - 1 cells beside the house, two front corners and the house: 6 + 2 + 2 + 1 = 11 for
    // lot 1.
    expect(new Set(cells.map(String)).size).toBe(bedsOf(lot) + lot.w + 2);
    expect(cells.every(([u, v]) => homeAt(u, v) === lot && vAt(u, v) === `L${lot.id}`)).toBe(true);
  }
  expect(vBed(vLots()[0] as never, 1)).toEqual([4, 6]);
});

test('the ground has the expected cells', () => {
  const counts: Record<string, number> = {};
  for (const kind of vGrid())
    counts[String(kind)[0] as string] = (counts[String(kind)[0] as string] ?? 0) + 1;
  // Lots share the key L: 113 cells per village, 339 in all. The counts add up to 60 × 60 = 3600.
  expect(counts).toEqual({ L: 339, y: 300, r: 440, w: 54, s: 42, f: 479, x: 73, a: 23, 0: 1850 });
});
