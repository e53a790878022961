/** AI traders post price calls, so that the first players find something to read. */
import { HOUR, WEEK } from '../../../../records/time.ts';
import { TF, type Timeframe } from '../../../../records/trading/calls.ts';
import { HORIZONS } from '../../../../records/trading/create.ts';
import { DESK_COINS } from '../../../../records/trading/desk.ts';
import { type Dice, diceOf, pick, shuffled } from '../../../city/founding/dice.ts';
import { hasOwnPrices, readPrices } from '../../../city/stock-exchange/real-prices.ts';
import { calls } from '../../../content/trading/opinions.ts';
import { aims } from '../../../content/trading/rounds.ts';
import { type Call, everyWithContext } from '../../../define.ts';
import { believedSide } from '../ai-traders.ts';
import { describePrices, knownPrices } from '../price-trends.ts';

const DAYS: Record<Timeframe, number> = { '24h': 1, ...HORIZONS };
/** The calls that a new city starts with, and their maximum age. */
const INITIAL_CALLS = { calls: 6, hours: 40 };
const MAX_ATTEMPTS = 6;

interface Idea {
  symbol: string;
  price: number;
  /** The typical change of the price within a year, as a fraction. */
  swing: number;
  side: 'long' | 'short' | null;
}

export const callingTraders = everyWithContext(3 * 3600, async (context) => {
  const { settings, atomic } = context;
  if (settings.vobbleOff) return;
  const isReal = Boolean(settings.stockPrices);
  if (isReal && (await atomic(hasOwnPrices))) await readPrices(context);
  await atomic((call) => callForTraders(call, !isReal));
});

async function callForTraders(call: Call, hasPast: boolean) {
  const dice = diceOf(call);
  const traders = await call.all<{ id: string }>`select id from players where is_bot order by id`;
  // Avoids repeating the notes of the last week.
  const latest = await call.all<{ note: string | null }>`select note from price_calls
    where player in (select id from players where is_bot) and at > ${new Date(call.now.getTime() - WEEK)}
    order by id desc`;
  const notes = latest.map(({ note }) => note);
  const missing = INITIAL_CALLS.calls - notes.length;
  const next = shuffled(traders, dice)
    .slice(0, Math.max(1, missing))
    .map(({ id }) => {
      const hours = missing > 1 && hasPast ? INITIAL_CALLS.hours * dice() : 0;
      return { id, at: new Date(call.now.getTime() - hours * HOUR) };
    });
  const ideas = [];
  for (const { id, at } of next.sort((one, other) => Number(one.at) - Number(other.at))) {
    const prices = await knownPrices(call, at);
    // Tries another idea if its note would only repeat others.
    for (let tries = MAX_ATTEMPTS; tries; tries--) {
      const idea = await ideaOf(call, id, at, dice);
      const needsView = tries > 1;
      const note = describePrices(idea.symbol, calls[idea.direction], {
        known: prices,
        notes,
        needsView,
        dice,
      });
      if (!note && needsView) continue;
      notes.unshift(note);
      ideas.push({ ...idea, note: note || null });
      break;
    }
  }
  await call.insert('price_calls', ideas);
}

/** A call on something that the trader holds, or else on any asset. */
async function ideaOf(call: Call, player: string, at: Date, dice: Dice) {
  const assets = await call.all<Idea>`select symbol, swing, side,
      case when ${at} < ${call.now} then price_at(symbol, ${at})::float else price_for_calls(symbol) end as price
    from assets left join (select symbol, side from desk_positions where player = ${player}) held using (symbol)
    where kind = 'stock' or symbol = any(${DESK_COINS}) order by place, side`;
  const positions = assets.filter(({ side }) => side);
  const { symbol, price, swing, side } = pick(positions.length ? positions : assets, dice);
  const direction: 'bull' | 'bear' = (side ?? believedSide(dice)) === 'long' ? 'bull' : 'bear';
  const timeframe = pick(Object.keys(TF) as Timeframe[], dice);
  const aim = swing * Math.sqrt(DAYS[timeframe] / 365) * (aims.least + dice() * (aims.most - aims.least));
  const target = Number((price * (direction === 'bull' ? 1 + aim : 1 - aim)).toPrecision(4));
  return { player, at, symbol, direction, target, price, timeframe };
}
