import { expect, test } from 'vitest';
import { CITY_ACCOUNT, type PlotTile } from '../../../../records/city.ts';
import { storeSignIn } from '../../../core/player.ts';
import { ZEZO } from '../../../map/state.ts';
import { areaName, hood } from './neighbourhood.ts';

test("neighbours own land near the player's, but not at the beach, and aren't the city", () => {
  storeSignIn({ at: '', rt: '', exp: 0, handle: '@Anna' });
  const tiles: [x: number, y: number, handle: string, item?: string][] = [
    [49, 1, '@anna', 'house'],
    [20, 4, '@anna'],
    [50, 2, '@ben', 'coffee'],
    [51, 2, '@ben', 'road'],
    [52, 2, '@ben', 'path'],
    [30, 14, '@carla', 'mall'],
    [29, 14, '@carla', 'big_part'],
    [30, 13, '@carla', 'big_part'],
    [21, 4, CITY_ACCOUNT, 'road'],
    [33, 33, '@dora', 'house'],
    [66, 2, '@emil', 'house'],
  ];
  const map = tiles.map(([x, y, handle, item]): [string, PlotTile] => [
    `${x},${y}`,
    { x, y, handle, item: item ?? null },
  ]);
  ZEZO.map = Object.fromEntries(map);
  const { areas, nb, plots, built } = hood();
  expect(areas.map(areaName)).toEqual(['Block 6', 'Suburbs West superblock']);
  expect(nb.map(({ h, plots: own, built: stand }) => [h, own, stand])).toEqual([
    ['@ben', 3, 1],
    ['@carla', 3, 1],
  ]);
  expect([plots, built]).toEqual([8, 3]);
});
