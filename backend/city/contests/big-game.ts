/** The Big Game: who has bet what on the week of the Nasdaq, and how it ends. */
import type { Side } from '../../../records/contests/big-game.ts';
import { WEEK } from '../../../records/time.ts';
import { dateOf, weekBegan } from '../../../records/week.ts';
import { bigGame } from '../../content/town/big-game.ts';
import { tryApart } from '../../database/going-on.ts';
import { type Call, ledger, type Reading } from '../../define.ts';
import { payoutOf, winner } from '../economy/markets/big-game.ts';

export const betCoins = ledger({ bet: { paidFor: 'bet' } });

/** What the ledger calls it. */
const BET = 'bet';
/** Settled at a time, so that a crowd of winners keeps nobody waiting. */
const AT_A_TIME = 200;

export interface Game {
  /** Its Monday. */
  week: string;
  /** The bells of New York between which the result is made. */
  closes: Date;
  ends: Date;
}

interface Bet {
  player: string;
  side: Side;
  amount: number;
}

async function gameOf({ one }: Reading, week: string): Promise<Game> {
  const { closes, ends } = bigGame;
  const bells = await one<Omit<Game, 'week'>>`select
    (${week}::date + make_interval(days => ${closes.weekday - 1}, mins => ${60 * closes.hour}))
      at time zone 'America/New_York' as closes,
    (${week}::date + make_interval(days => ${ends.weekday - 1}, mins => ${60 * ends.hour}))
      at time zone 'America/New_York' as ends`;
  return { week, ...(bells as Omit<Game, 'week'>) };
}

/** The game of this week; from Friday's closing bell on, that of the next one. */
export async function gameNow(call: Reading) {
  const monday = weekBegan(call.now);
  const game = await gameOf(call, dateOf(monday));
  return call.now < game.ends ? game : gameOf(call, dateOf(new Date(monday.getTime() + WEEK)));
}

/** How far the Nasdaq has moved since Monday's opening bell, in per cent with two decimals. */
export async function moveOf({ one, now }: Reading, { closes, ends }: Game) {
  if (now < closes) return 0;
  const until = now < ends ? now : ends;
  const prices = await one<{ first: number; last: number }>`select
    price_at(${bigGame.fund}, ${closes}) as first, price_at(${bigGame.fund}, ${until}) as last`;
  return prices ? Math.round(10_000 * (prices.last / prices.first - 1)) / 100 : 0;
}

/** What lies on both sides, and how many players are among those who have put it there. */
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

/** The result of a week, made once. */
async function resultOf(call: Call, game: Game) {
  const known = await call.one<{
    winner: Side | null;
  }>`select winner from big_games where week = ${game.week}`;
  if (known) return known.winner;
  const move = await moveOf(call, game);
  const won = winner(move);
  const { bull, bear } = await stakesOf(call, game.week);
  // The city has laid on the weaker side what it lacked.
  const pool = won ? 2 * Math.max(bull, bear) : bull + bear;
  await call.all`insert into big_games values (${game.week}, ${move}, ${won}, ${pool})`;
  return won;
}

/** Pays the winners of every game that is over, also of one that ended while the server was down. */
export async function settleBets(call: Call) {
  const weeks = await call.all<{ week: string }>`select distinct week from bets where settled_at is null`;
  for (const { week } of weeks)
    await tryApart(call, `settle the bets of ${week}`, () => settleWeek(call, week));
}

async function settleWeek(call: Call, week: string) {
  const game = await gameOf(call, week);
  if (call.now < game.ends) return;
  const won = await resultOf(call, game);
  const bets = await call.all<Bet>`update bets set settled_at = ${call.now}
    where week = ${week} and player in (
      select player from bets where week = ${week} and settled_at is null order by player limit ${AT_A_TIME}
    ) returning player, side, amount`;
  for (const bet of bets) {
    const payout = payoutOf(bet, won);
    if (payout) await call.pay(bet.player, payout, BET);
  }
}
