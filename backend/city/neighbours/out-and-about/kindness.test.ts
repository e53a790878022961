import { expect, test } from 'vitest';
import type { ServerContext } from '../../../define.ts';
import { testCity } from '../../../testing/city.ts';
import { clearLand, wrongBalances } from '../../../testing/land.ts';
import { kindNeighbours } from './kindness.ts';

const city = testCity();

test('AI players send gifts to a newcomer and for the first shop, once each', async () => {
  await clearLand(city);
  const [anna] = await city.players('@Anna');
  const run = () => kindNeighbours.runWithContext({ atomic: city.atomic } as ServerContext);
  const gifts = async () => (await anna.empire_gifts_me()).got;
  await run();
  expect(await gifts()).toEqual([]);
  await anna.empire_buy_land({ p_x: 43, p_y: 46 });
  await run();
  await run();
  expect(await gifts()).toMatchObject([{ coins: 142 }]);
  await anna.empire_build({ p_x: 43, p_y: 46, p_item: 'lemonade' });
  await run();
  await run();
  const [latest, first] = await gifts();
  expect(latest?.note).not.toBe(first?.note);
  city.wait(24);
  await run();
  expect(await gifts()).toHaveLength(2);
  expect(await wrongBalances(city)).toEqual([]);
});
