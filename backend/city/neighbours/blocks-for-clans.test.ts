import { expect, test } from 'vitest';
import { DT, WAR } from '../../../records/plots.ts';
import { testCity } from '../../testing/city.ts';
import { wrongBalances } from '../../testing/land.ts';
import { blocksForClans } from './blocks-for-clans.ts';

const city = testCity();

/** Blocks without owners in the middle of the city. */
function emptyBlocks() {
  return city.atomic(async (call) => {
    const occupied = await call.all<{
      x: number;
      y: number;
    }>`select distinct x / 8 as x, y / 8 as y from plots where x < 56`;
    const keys = new Set(occupied.map(({ x, y }) => x + 9 * y));
    const inner = [2, 3, 4, 5, 6].flatMap((x) => [2, 3, 4, 5].map((y) => x + 9 * y));
    return inner.filter((block) => !keys.has(block) && block !== DT && !WAR.includes(block));
  });
}

test('there is always an empty neighbourhood for the next clan', async () => {
  const [anna] = await city.players('@Anna');
  const before = await emptyBlocks();
  expect(before.length).toBeGreaterThan(0);
  const [block = 0] = before;
  const corner = { p_x: 8 * (block % 9), p_y: 8 * Math.floor(block / 9) };
  await city.atomic(async (call) => {
    const clan = await call.one<{
      id: number;
    }>`insert into clans (name, tag, logo) values ('Oak', 'OAK', '{}') returning id`;
    await call.all`update players set clan = ${clan?.id} where id = ${anna.id}`;
  });
  await anna.empire_buy_land({ ...corner, p_claim: true });
  expect(await anna.empire_me()).toMatchObject({ clan: { tag: 'OAK', block } });
  await city.atomic((call) => blocksForClans.run(call));
  expect((await emptyBlocks()).length).toBeGreaterThanOrEqual(before.length);
  expect(await wrongBalances(city)).toEqual([]);
});
