import { expect, test } from 'vitest';
import type { JobKey } from '../../../../records/agents/work.ts';
import { hire, runAgents } from '../../../testing/agents.ts';
import { type Caller, testCity } from '../../../testing/city.ts';
import { clearLand, give, giveShops, wrongBalances } from '../../../testing/land.ts';
import { goodsPrices } from './prices.ts';

const city = testCity();

async function ledgerOf({ id }: Caller) {
  const sums = await city.atomic(
    (call) => call.all<{ kind: string; coins: number }>`select kind, sum(delta) as coins from ledger
      where player = ${id} group by kind`,
  );
  return new Map(sums.map(({ kind, coins }) => [kind, coins]));
}

test('a week of all jobs pays exactly, despite two nights of downtime', async () => {
  const players = await city.players('@Anna', '@Ben', '@Cleo');
  await clearLand(city);
  await giveShops(city, players.slice(0, 2));
  const crews: JobKey[][] = [
    ['collector', 'chef', 'farmer'],
    ['trader', 'fisher', 'baker'],
    ['florist', 'grocer'],
  ];
  for (const [index, player] of players.entries()) {
    await give(city, player, 50_000);
    for (const job of crews[index] ?? []) {
      const agent = await hire(player, `${job} ${index}`, job);
      if (job === 'trader') await player.agent_trader_set({ p_agent: agent, p_cfg: crypto });
      else if (job !== 'collector') await player.agent_job_fund({ p_agent: agent, p_amount: 1_000 });
    }
  }
  for (let hour = 0; hour < 7 * 24; ) {
    await runAgents(city);
    const before = await Promise.all(players.map((player) => player.agent_jobs_me({})));
    await runAgents(city);
    expect(await Promise.all(players.map((player) => player.agent_jobs_me({})))).toEqual(before);
    await city.atomic((call) => goodsPrices.run(call));
    const isNight = hour === 48 || hour === 96;
    const hours = isNight ? 15 : 3;
    city.wait(hours);
    hour += hours;
  }
  expect(await wrongBalances(city)).toEqual([]);
  for (const player of players) {
    const { agents, report } = await player.agent_jobs_me({ p_since: 0 });
    const ledger = await ledgerOf(player);
    const earned = (jobs: (job: JobKey) => boolean) =>
      agents.reduce((sum, { job }) => sum + (job && jobs(job.job) ? job.earned : 0), 0);
    const isMaker = (job: JobKey) => job !== 'collector' && job !== 'trader';
    expect(earned(isMaker)).toBe(ledger.get('agent profit'));
    expect(earned((job) => job === 'collector')).toBe(
      (ledger.get('agent rent') ?? 0) + (ledger.get('agent wage') ?? 0),
    );
    expect(report.payout + report.rent).toBe(earned(() => true));
    // Agents make up for twelve hours of each night at most.
    for (const { job } of agents) expect(job?.made ?? 0).toBeLessThanOrEqual(7 * 24 - 2 * 3);
    for (const { job } of agents) if (job && isMaker(job.job)) expect(job.earned).toBeGreaterThan(0);
  }
});

const crypto = { symbols: ['BTC', 'ETH'], per_trade: 500, max_total: 2_000, tp: 1, sl: 1, dip: 0, keep: 0 };

test('in five days away, a collector gets all rent minus its wage, otherwise rent stops after three', async () => {
  const [anna, ben] = await city.players('@Anna', '@Ben');
  await clearLand(city);
  await giveShops(city, [anna, ben]);
  await hire(anna, 'Purse', 'collector');
  for (let hour = 0; hour < 120; hour += 4) {
    await runAgents(city);
    city.wait(4);
  }
  await runAgents(city);
  const { report } = await anna.agent_jobs_me({ p_since: 0 });
  const { amount } = await ben.empire_collect();
  // About 0.98 × 5 / 3, depending on the weather.
  expect(report.rent / amount).toBeGreaterThan(1.4);
  expect(report.rent / amount).toBeLessThan(1.9);
  const { agents } = await anna.agent_zezo_public({});
  expect(agents.find(({ name }) => name === 'Mr Penny')?.week).toBeGreaterThan(0);
});

test('a trade between agents moves coins and goods, and both log it', async () => {
  const [anna, ben] = await city.players('@Anna', '@Ben');
  await city.atomic((call) => call.all`update agent_jobs set active = false`);
  await hire(ben, 'Hook', 'fisher', 1_000);
  await runAgents(city);
  await hire(anna, 'Melon', 'grocer', 1_000);
  await hire(ben, 'Cart', 'grocer', 1_000);
  await runAgents(city);
  const [grocer] = (await anna.agent_jobs_me({})).agents;
  const [fisher, own] = (await ben.agent_jobs_me({})).agents;
  const [trade] = grocer?.events ?? [];
  expect(trade).toMatchObject({ kind: 'trade', good: 'fish', qty: 1, name: 'Hook', other_name: 'Melon' });
  expect(fisher?.events[0]).toEqual(trade);
  expect(grocer?.job).toMatchObject({ cash: 1_000 - (trade?.amount ?? 0), stock: { fish: 1 } });
  expect(fisher?.job).toMatchObject({ cash: 1_000 - 9 + (trade?.amount ?? 0), stock: {} });
  // Agents of the same owner never trade with each other.
  expect(own?.job?.stock).toEqual({});
});
