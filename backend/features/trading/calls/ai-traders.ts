/** AI traders call prices like players, so that whoever comes first finds something to read. */
import { HOUR } from '../../../../records/time.ts';
import { TF, type Timeframe } from '../../../../records/trading/calls.ts';
import { HORIZONS } from '../../../../records/trading/create.ts';
import { DESK_COINS } from '../../../../records/trading/desk.ts';
import { STOCKS } from '../../../../records/trading/stocks.ts';
import { type Dice, diceOf, pick } from '../../../city/founding/dice.ts';
import { hasOwnPrices, readPrices } from '../../../city/stock-exchange/real-prices.ts';
import { aims } from '../../../content/trading/rounds.ts';
import { calls } from '../../../content/trading/talk.ts';
import { type Call, everyRound } from '../../../define.ts';
import { believedSide, whoIsNext } from '../ai-traders.ts';

const DAYS: Record<Timeframe, number> = { '24h': 1, ...HORIZONS };
/** Their first calls are up to so many hours old. */
const FIRST = 40;

interface Idea {
  symbol: string;
  price: number;
  /** What the price typically moves by in a year, as a part of it. */
  swing: number;
  side: 'long' | 'short' | null;
}

export const callingTraders = everyRound(3 * 3600, async (errand) => {
  const { settings, atomic } = errand;
  if (settings.vobbleOff) return;
  const isReal = Boolean(settings.stockPrices);
  if (isReal && (await atomic(hasOwnPrices))) await readPrices(errand);
  await atomic((call) => callForTraders(call, !isReal));
});

async function callForTraders(call: Call, hasPast: boolean) {
  const dice = diceOf(call);
  const traders = await call.all<{ id: string; isNew: boolean }>`select id,
      not exists (select from price_calls where player = players.id) as "isNew"
    from players where is_bot order by id`;
  const ideas = [];
  for (const { id, isNew } of whoIsNext(traders, dice)) {
    const hours = isNew && hasPast ? FIRST * dice() : 0;
    ideas.push(await ideaOf(call, id, new Date(call.now.getTime() - hours * HOUR), dice));
  }
  await call.fill('price_calls', ideas);
}

/** Something that the trader holds, or else anything. */
async function ideaOf(call: Call, player: string, at: Date, dice: Dice) {
  const assets = await call.all<Idea>`select symbol, swing, side,
      case when ${at} < ${call.now} then price_at(symbol, ${at})::float else price_for_calls(symbol) end as price
    from assets left join (select symbol, side from desk_positions where player = ${player}) held using (symbol)
    where kind = 'stock' or symbol = any(${DESK_COINS}) order by place, side`;
  const held = assets.filter(({ side }) => side);
  const { symbol, price, swing, side } = pick(held.length ? held : assets, dice);
  const direction = (side ?? believedSide(dice)) === 'long' ? 'bull' : 'bear';
  const timeframe = pick(Object.keys(TF) as Timeframe[], dice);
  const aim = swing * Math.sqrt(DAYS[timeframe] / 365) * (aims.least + dice() * (aims.most - aims.least));
  const target = Number((price * (direction === 'bull' ? 1 + aim : 1 - aim)).toPrecision(4));
  const name = STOCKS.find((stock) => stock.symbol === symbol)?.name ?? symbol;
  const note = pick(calls[direction], dice).replace('{name}', name).replace('{target}', dollars(target));
  return { player, at, symbol, direction, target, price, timeframe, note };
}

function dollars(price: number) {
  return `$${price < 1 ? price : price.toFixed(2)}`;
}
