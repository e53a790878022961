import { expect, test } from 'vitest';
import { hire, letWork } from '../../../testing/agents.ts';
import { testCity } from '../../../testing/city.ts';
import { clearLand, giveShops, wrongBalances } from '../../../testing/land.ts';

const city = testCity();

test('agents make goods, sell them to each other and to the city, and bring their owners the profit', async () => {
  const [anna, ben] = await city.players('@Anna', '@Ben');
  await clearLand(city);
  await giveShops(city, [anna, ben]);
  await hire(anna, 'Pan', 'chef', 1_000);
  await hire(ben, 'Hook', 'fisher', 1_000);
  await hire(ben, 'Purse', 'collector');
  for (let hour = 0; hour < 9; hour++) {
    await letWork(city);
    city.wait(1);
  }
  const { agents, report } = await ben.agent_jobs_me({});
  const [fisher, collector] = agents;
  expect(fisher?.job).toMatchObject({ made: 9, stock: { fish: 1 } });
  expect(report).toEqual({
    rent: collector?.job?.earned,
    payout: fisher?.job?.earned,
    sold: 8,
    trades: fisher?.job?.trades,
  });
  expect(report.rent).toBeGreaterThan(0);
  expect(report.payout).toBeGreaterThan(0);
  expect(await wrongBalances(city)).toEqual([]);
});
