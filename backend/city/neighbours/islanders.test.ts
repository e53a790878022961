import { expect, test } from 'vitest';
import { ISLAND, plotKey } from '../../../records/plots.ts';
import { isReserved, reservedLand } from '../../../records/reserved-land.ts';
import { isIslandLand, isIslandPath, suitsIsland } from '../../../records/worlds/island.ts';
import { testCity } from '../../testing/city.ts';
import { itemByCode } from '../economy/catalogue.ts';
import { households } from './islanders.ts';

const city = testCity();

test('the first buildings on the island suit it, and stand on its land', () => {
  const buildings = households.flat();
  const isRight = ({ code, x, y }: (typeof buildings)[number]) => {
    const item = itemByCode.get(code);
    return item && suitsIsland(item) && isIslandLand(x, y) && !isIslandPath(x, y) && !isReserved(x, y);
  };
  expect(buildings.filter((building) => !isRight(building))).toEqual([]);
  expect(new Set(buildings.map(({ x, y }) => plotKey(x, y))).size).toBe(buildings.length);
  expect(reservedLand.filter(({ x, y }) => x >= ISLAND && !isIslandLand(x, y))).toEqual([]);
});

test('owners on the island have the level for their buildings', async () => {
  const owners = await city.atomic(
    (call) => call.all<{ level: number }>`select level from plots join players on players.id = owner
      join empires using (handle) where x >= ${ISLAND} group by handle, level`,
  );
  expect(owners).toHaveLength(households.length);
  expect(Math.min(...owners.map(({ level }) => level))).toBeGreaterThanOrEqual(13);
});
