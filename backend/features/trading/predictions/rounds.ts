/** Opens the week's predictions, and shows what all players expect together. */

import { WEEK } from '../../../../records/time.ts';
import { STOCKS } from '../../../../records/trading/stocks.ts';
import { dateOf, raceEnds, startOfWeek } from '../../../../records/week.ts';
import { hasOwnPrices } from '../../../city/stock-exchange/real-prices.ts';
import { weeks } from '../../../content/trading/rounds.ts';
import { type Call, everyWithContext } from '../../../define.ts';
import { predictForTraders } from './ai-traders.ts';

/** New predictions of a stock are added in groups of this size, so that single ones stay secret. */
const MIN_GROUP = 5;

export const predictionRounds = everyWithContext(60, async ({ settings, atomic }) => {
  if (settings.vobbleOff) return;
  await atomic((call) => openRound(call, Boolean(settings.stockPrices)));
  await atomic(countCrowd);
});

/** Opens next week's predictions when this week's race ends, or in the middle of the week if there were none before. */
export async function openRound(call: Call, isReal = false) {
  const thisWeek = startOfWeek(call.now);
  const isOver = call.now >= raceEnds(thisWeek);
  const monday = isOver ? new Date(thisWeek.getTime() + WEEK) : thisWeek;
  const week = dateOf(monday);
  const existing =
    await call.one`select round from prediction_rounds join race_rounds on id = round where week = ${week}`;
  if (existing || (isReal && (await hasOwnPrices(call)))) return;
  const round =
    (await call.one<{ id: number }>`update race_rounds set waits = true where week = ${week} returning id`) ??
    (await call.one<{ id: number }>`insert into race_rounds (week, has_begun, waits)
      values (${week}, ${!isOver}, true) returning id`);
  if (!round) return;
  await call.all`insert into prediction_rounds (round, opens_at, closes_at, ends_at)
    select ${round.id}, (monday + time '9:30') at time zone 'America/New_York',
      (monday + 4 + time '16:00') at time zone 'America/New_York', ${raceEnds(monday)}
    from (select ${week}::date as monday) its`;
  await addStocks(call, round.id, monday, isReal);
  await predictForTraders(call, round.id);
  await countCrowd(call);
}

/** If the week has begun, sets its opening prices. Real ones aren't known any more, so the next prices count. */
function addStocks(call: Call, round: number, monday: Date, isReal: boolean) {
  const symbols = weeks[Math.floor(monday.getTime() / WEEK) % weeks.length] ?? [];
  const stocks = STOCKS.filter(({ symbol }) => symbols.includes(symbol));
  return call.all`insert into prediction_stocks (round, symbol, name, tv, open_price, week_high, week_low)
    select round, symbol, name, chart, opened, greatest(opened, highest), least(opened, lowest)
    from json_to_recordset(${JSON.stringify(stocks)}) as stocks (symbol text, name text, chart text)
    join prediction_rounds on round = ${round},
    lateral (
      select case when opens_at <= ${call.now} and not ${isReal} then price_at(symbol, opens_at)::float end as opened
    ) began,
    lateral (
      select max(price) as highest, min(price) as lowest from asset_prices
      where asset_prices.symbol = stocks.symbol and at between opens_at and closes_at
    ) since`;
}

/** Adds predictions in groups, so that single ones stay secret. Uses the median, as guests could distort an average. */
function countCrowd(call: Call) {
  return call.all`update prediction_stocks
    set longs = crowd.longs, shorts = crowd.shorts, people = crowd.people, avg_target = crowd.avg_target
    from (
      select round, symbol, count(*) filter (where direction = 'long') as longs,
        count(*) filter (where direction = 'short') as shorts, opens_at,
        count(*) filter (where not is_bot) as people,
        percentile_cont(0.5) within group (order by target) as avg_target
      from prediction_rounds join predictions using (round) join players on players.id = player
      where scored_at is null
      group by round, symbol
    ) crowd
    where crowd.round = prediction_stocks.round and crowd.symbol = prediction_stocks.symbol
      and crowd.longs + crowd.shorts - prediction_stocks.longs - prediction_stocks.shorts
        >= case when ${call.now} < opens_at then ${MIN_GROUP}::int else 1 end`;
}
