import { earlyBird } from '../../../../records/trading/predictions.ts';
import { diceOf, pick } from '../../../city/founding/dice.ts';
import { aims } from '../../../content/trading/rounds.ts';
import type { Call } from '../../../define.ts';
import { believedSide } from '../ai-traders.ts';

/** The chance that a trader has an opinion on a stock. */
const OPINION_CHANCE = 0.8;

interface Idea {
  player: string;
  symbol: string;
  price: number;
  /** The typical change of the price within a week, as a fraction. */
  move: number;
  side: 'long' | 'short' | null;
}

/** AI traders predict as soon as a round opens, so that the first players aren't alone. They go by what they hold. */
export async function predictForTraders(call: Call, round: number) {
  const dice = diceOf(call);
  const current = await call.one<{ week: string; opens_at: Date }>`select week::text as week, opens_at
    from prediction_rounds join race_rounds on id = round where round = ${round}`;
  const ideas = await call.all<Idea>`select id as player, symbol, price, swing / sqrt(52) as move, side
    from players
    cross join prediction_stocks
    join assets using (symbol)
    cross join lateral (select coalesce(open_price, latest_price(symbol)) as price) its
    left join lateral (
      select side from desk_positions where player = id and desk_positions.symbol = assets.symbol
      order by qty desc limit 1
    ) held on true
    where is_bot and round = ${round} order by id, symbol`;
  if (!current) return;
  const mult = earlyBird(current.week, current.opens_at, call.now);
  const predictions = ideas
    .filter(() => dice() < OPINION_CHANCE)
    .map(({ player, symbol, price, move, side }) => {
      const direction = side ?? believedSide(dice);
      const aim = move * (aims.least + dice() * (aims.most - aims.least));
      const target = cents(price * (direction === 'long' ? 1 + aim : 1 - aim));
      const leverage = pick([1, 1, 2, 3], dice);
      return { player, round, symbol, at: call.now, direction, leverage, target, top_pick: false, mult };
    });
  await call.insert('predictions', predictions);
}

function cents(price: number) {
  return Math.round(100 * price) / 100;
}
