/** Scores the week's predictions after New York has closed on Friday. The weekly race waits for the results. */
import { DAY } from '../../../../records/time.ts';
import type { Prediction } from '../../../../records/trading/predictions.ts';
import { enterRace } from '../../../city/contests/race.ts';
import { closingPrice } from '../../../city/stock-exchange/real-prices.ts';
import { tryOrLog } from '../../../database/batches.ts';
import { type Call, everyWithContext, type ServerContext } from '../../../define.ts';
import { countTrading } from '../race-part.ts';
import { bestOf, type ClosedStock, isExact, isRight, pointsOf } from './points.ts';

/** Real exchanges publish their closing price some minutes later. */
const CLOSING_PRICE_DELAY_MS = 10 * 60_000;
const BATCH_SIZE = 25;

interface Round {
  round: number;
  week: string;
  closes_at: Date;
}

/** Continues while `vobbleOff` disables the trading games, as existing predictions still count. */
export const predictionScores = everyWithContext(60, async (context) => {
  for (const round of await context.atomic(closedRounds))
    await tryOrLog(`score round ${round.round}`, scoreRound(context, round));
});

async function scoreRound(context: ServerContext, round: Round) {
  await saveClosingPrices(context, round);
  const stocks = await context.atomic((call) => movedIn(call, round));
  const players = await context.atomic((call) => waitingIn(call, round));
  // Uses several transactions, so that others don't have to wait.
  for (let from = 0; from < players.length; from += BATCH_SIZE)
    await context.atomic((call) => score(call, round, stocks, players.slice(from, from + BATCH_SIZE)));
  await context.atomic((call) => finish(call, round));
}

function closedRounds(call: Call) {
  return call.all<Round>`select round, week::text as week, closes_at
    from prediction_rounds join race_rounds on id = round
    where scored_at is null and closes_at <= ${new Date(call.now.getTime() - CLOSING_PRICE_DELAY_MS)} order by week`;
}

/** Saves the last prices before the exchange opens again, as known by the city or the real market. */
async function saveClosingPrices({ settings, atomic }: ServerContext, { round, closes_at }: Round) {
  const stocks = await atomic(
    (call) => call.all<{ symbol: string }>`select symbol from prediction_stocks where round = ${round}`,
  );
  const closingPrices: { symbol: string; price: number | undefined }[] = [];
  for (const { symbol } of settings.stockPrices ? stocks : [])
    closingPrices.push({ symbol, price: await closingPrice(settings, symbol, closes_at) });
  await atomic(
    (call) => call.all`update prediction_stocks
      set close_price = last.price, week_high = greatest(week_high, last.price), week_low = least(week_low, last.price)
      from (
        select stocks.symbol, coalesce(told.price, known.price) as price
        from prediction_stocks stocks
        left join json_to_recordset(${JSON.stringify(closingPrices)}) as told (symbol text, price float) using (symbol)
        left join lateral (
          select price from asset_prices
          where asset_prices.symbol = stocks.symbol and at < ${new Date(closes_at.getTime() + DAY)}
          order by slot desc limit 1
        ) known on true
        where round = ${round}
      ) last
      where round = ${round} and prediction_stocks.symbol = last.symbol
        and open_price is not null and close_price is null`,
  );
}

/** Leaves out stocks that had no price all week because the city was down. */
function movedIn(call: Call, { round }: Round) {
  return call.all<ClosedStock>`select symbol, name, tv, open_price, close_price, week_high, week_low from prediction_stocks
    where round = ${round} and close_price is not null order by symbol`;
}

/** Finds all players at once, as finding only some of them takes as long. */
async function waitingIn(call: Call, { round }: Round) {
  const waiting = await call.all<{ player: string }>`select distinct player from predictions
    where round = ${round} and points is null`;
  return waiting.map(({ player }) => player);
}

type PlayersPrediction = Prediction & { player: string };

async function score(
  call: Call,
  { round, week, closes_at }: Round,
  stocks: ClosedStock[],
  players: string[],
) {
  const predictions =
    await call.all<PlayersPrediction>`select player, symbol, direction, leverage, target, high_target, low_target, top_pick, mult
    from predictions where round = ${round} and player = any(${players})`;
  const best = bestOf(stocks);
  const moved = new Map(stocks.map((stock) => [stock.symbol, stock]));
  const results = new Map(
    players.map((player) => [player, { player, picks: 0, correct: 0, points: 0, is_sniper: false }]),
  );
  const scored = predictions.map((prediction) => {
    const { player, symbol } = prediction;
    const [stock, result] = [moved.get(symbol), results.get(player)];
    const points = stock ? pointsOf(prediction, stock, best) : 0;
    if (result) {
      result.picks++;
      result.points += points;
      if (stock && isRight(prediction, stock)) result.correct++;
      if (stock && isExact(prediction, stock)) result.is_sniper = true;
    }
    return { player, symbol, points };
  });
  await call.all`update predictions set points = scored.points
    from json_to_recordset(${JSON.stringify(scored)}) as scored (player text, symbol text, points int)
    where round = ${round} and predictions.player = any(${players})
      and predictions.player = scored.player and predictions.symbol = scored.symbol`;
  await call.all`insert into prediction_results (player, round, picks, correct, points, is_sniper, is_perfect)
    select player, ${round}, picks, correct, points, is_sniper, correct > 0 and correct = ${stocks.length}::int
    from json_to_recordset(${JSON.stringify([...results.values()])})
      as results (player text, picks int, correct int, points int, is_sniper boolean)`;
  // Most players predict at the weekend, when there is no race to enter them in.
  await enterRace(call, week, players);
  await call.all`update race set predicted = points from prediction_results
    where week = ${week} and round = ${round} and race.player = prediction_results.player
      and race.player = any(${players})`;
  await countTrading(call, week, players, closes_at);
}

async function finish(call: Call, { round }: Round) {
  await call.all`update prediction_rounds set scored_at = ${call.now} where round = ${round}`;
  await call.all`update race_rounds set waits = false where id = ${round}`;
}
