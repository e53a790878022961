import { afterEach, expect, test } from 'vitest';
import type { PlotTile } from '../../../../../records/city.ts';
import { isRoad } from '../../../../../records/plots.ts';
import { signOut, storeSignIn } from '../../../../core/player.ts';
import { ZEZO } from '../../../../map/state.ts';
import { greenAt, isLastOf } from './layout.ts';

const PLOTS = Array.from({ length: 64 }, (_, plot) => [40 + (plot >> 3), 16 + (plot % 8)] as const);

afterEach(() => {
  ZEZO.map = {};
  signOut(true);
});

function build(...plots: [x: number, y: number, handle?: string][]) {
  const tiles = plots.map(([x, y, handle = '@ben']) => ({ x, y, handle, item: 'house' }) as PlotTile);
  ZEZO.map = Object.fromEntries(tiles.map((tile) => [`${tile.x},${tile.y}`, tile]));
}

const isLarge = (x: number, y: number) => greenAt(x, y)?.green.size.some((side) => side > 1);

test('greens cover all free land, and each is painted once', () => {
  build([42, 18], [43, 18]);
  const free = PLOTS.filter(([x, y]) => !isRoad(x, y) && !ZEZO.map[`${x},${y}`]);
  expect(PLOTS.filter(([x, y]) => greenAt(x, y))).toEqual(free);
  const greens = new Set(free.map(([x, y]) => greenAt(x, y)));
  const painted = free.filter(([x, y]) => {
    const place = greenAt(x, y);
    return place && isLastOf(place, x, y);
  });
  expect(painted.length).toBe(greens.size);
  expect(free.filter(([x, y]) => isLarge(x, y)).length).toBeGreaterThan(12);
});

test("land for sale beside a street or the player's plots has no greens", () => {
  build([42, 19, '@anna']);
  expect(isLarge(43, 20)).toBe(true);
  expect(PLOTS.filter(([x, y]) => isLarge(x, y) && (x === 40 || x === 46 || y === 16 || y === 22))).toEqual(
    [],
  );
  storeSignIn({ at: '', rt: '', exp: 0, handle: '@anna' });
  build([42, 19, '@anna']);
  expect(isLarge(43, 20)).toBe(false);
});
