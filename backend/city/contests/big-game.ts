/** Bets on how the Nasdaq moves in a week. */
import type { Side } from '../../../records/contests/big-game.ts';
import { WEEK } from '../../../records/time.ts';
import { dateOf, startOfWeek } from '../../../records/week.ts';
import { bigGame } from '../../content/town/big-game.ts';
import { type Call, ledger, type Reading } from '../../define.ts';

export const betCoins = ledger({ bet: { paidFor: 'bet' } });

/** The ledger's name for these coins. */
export const BET = 'bet';

export interface Game {
  /** The date of its Monday. */
  week: string;
  /** Bets close at Monday's opening bell in New York. The game ends at Friday's closing bell. */
  closes: Date;
  ends: Date;
}

export interface Bet {
  player: string;
  side: Side;
  amount: number;
}

export async function gameOf({ one }: Reading, week: string): Promise<Game> {
  const { closes, ends } = bigGame;
  const bells = await one<Omit<Game, 'week'>>`select
    (${week}::date + make_interval(days => ${closes.weekday - 1}, mins => ${60 * closes.hour}))
      at time zone 'America/New_York' as closes,
    (${week}::date + make_interval(days => ${ends.weekday - 1}, mins => ${60 * ends.hour}))
      at time zone 'America/New_York' as ends`;
  return { week, ...(bells as Omit<Game, 'week'>) };
}

/** This week's game; from Friday's closing bell on, next week's. */
export async function gameNow(call: Reading) {
  const monday = startOfWeek(call.now);
  const game = await gameOf(call, dateOf(monday));
  return call.now < game.ends ? game : gameOf(call, dateOf(new Date(monday.getTime() + WEEK)));
}

/** The change of the Nasdaq since Monday's opening bell, in per cent. */
export async function moveOf({ one, now }: Reading, { closes, ends }: Game) {
  if (now < closes) return 0;
  const until = now < ends ? now : ends;
  const prices = await one<{ first: number; last: number }>`select
    price_at(${bigGame.fund}, ${closes}) as first, price_at(${bigGame.fund}, ${until}) as last`;
  return prices ? Math.round(10_000 * (prices.last / prices.first - 1)) / 100 : 0;
}

/** `players` leaves out AI players. */
export async function stakesOf({ one }: Reading, week: string) {
  const stakes = await one<
    Record<Side | 'players', number>
  >`select count(*) filter (where account is not null and not is_bot) as players,
      coalesce(sum(amount) filter (where side = 'bull'), 0) as bull,
      coalesce(sum(amount) filter (where side = 'bear'), 0) as bear
    from bets join players on players.id = player where week = ${week}`;
  return stakes ?? { bull: 0, bear: 0, players: 0 };
}

export async function placeBet(call: Call, { week }: Game, { player, side, amount }: Bet) {
  await call.all`insert into bets (week, player, side, amount) values (${week}, ${player}, ${side}, ${amount})`;
  await call.pay(player, -amount, BET);
}
