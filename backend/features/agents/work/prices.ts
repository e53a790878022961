/** Prices of goods, which change every hour. */
import type { JobKey } from '../../../../records/agents/work.ts';
import { DAY } from '../../../../records/time.ts';
import { nextPrices, type Prices } from '../../../city/economy/markets/goods.ts';
import { goods } from '../../../content/agents/work.ts';
import { every, type Reading } from '../../../define.ts';

/** How long prices and agents' reports are kept. */
const RETENTION_MS = 30 * DAY;

export async function pricesNow(call: Reading): Promise<Prices> {
  const latest = await call.one<{ prices: Prices }>`select prices from goods_hours order by at desc limit 1`;
  if (latest) return latest.prices;
  const usual = Object.entries(goods).map(([code, good]) => [code, good.usual]);
  return Object.fromEntries(usual);
}

/** Coins that it takes to make a meal. Agents with less money and no goods don't count, as they can't trade. */
const MEAL_COST = 40;

export const goodsPrices = every(3600, async (call) => {
  const before = await pricesNow(call);
  const working = await call.all<{ job: JobKey; hands: number }>`select job, sum(hands) as hands
    from agent_jobs join agents on id = agent
    where active and status <> 'paused' and job not in ('collector', 'trader')
      and (cash >= ${MEAL_COST} * hands or stock <> '{}') group by job`;
  const prices = nextPrices(before, Object.fromEntries(working.map(({ job, hands }) => [job, hands])));
  const all = await call.one<{ working: number }>`select count(*) as working from agent_jobs where active`;
  await call.insert('goods_hours', [{ at: call.now, prices, ...all }]);
  const oldest = new Date(call.now.getTime() - RETENTION_MS);
  await call.all`delete from goods_hours where at < ${oldest}`;
  await call.all`delete from agent_reports where at < ${oldest}`;
});
