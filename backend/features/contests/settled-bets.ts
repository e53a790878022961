import type { Side } from '../../../records/contests/big-game.ts';
import { MINUTE } from '../../../records/time.ts';
import { BET, type Bet, type Game, gameOf, moveOf, stakesOf } from '../../city/contests/big-game.ts';
import { inCoins } from '../../city/economy/amounts.ts';
import { payoutOf, winner } from '../../city/economy/markets/big-game.ts';
import { neighboursBet } from '../../city/neighbours/bets.ts';
import { informEach } from '../../city/players/notices.ts';
import { hasOwnPrices } from '../../city/stock-exchange/real-prices.ts';
import { tryInSavepoint } from '../../database/batches.ts';
import { type Call, every } from '../../define.ts';

/** Real exchanges publish their closing price some minutes later. */
const CLOSING_PRICE_DELAY_MS = 10 * MINUTE;
/** Bets per transaction, so that players don't wait for long. */
const BATCH_SIZE = 200;

/** The result of a week. Only calculated once. */
async function resultOf(call: Call, game: Game) {
  const stored = await call.one<{
    winner: Side | null;
  }>`select winner from big_games where week = ${game.week}`;
  if (stored) return stored.winner;
  const move = await moveOf(call, game);
  const won = winner(move);
  const { bull, bear } = await stakesOf(call, game.week);
  // The city has filled up the weaker side.
  const pool = won ? 2 * Math.max(bull, bear) : bull + bear;
  await call.all`insert into big_games values (${game.week}, ${move}, ${won}, ${pool})`;
  return won;
}

/** Pays the winners of all games that are over, even if the server was down at the end. */
async function settleBets(call: Call) {
  const weeks = await call.all<{ week: string }>`select distinct week from bets where settled_at is null`;
  for (const { week } of weeks)
    await tryInSavepoint(call, `settle the bets of ${week}`, () => settleWeek(call, week));
}

async function settleWeek(call: Call, week: string) {
  const game = await gameOf(call, week);
  const elapsed = call.now.getTime() - game.ends.getTime();
  if (elapsed < 0 || (elapsed < CLOSING_PRICE_DELAY_MS && !(await hasOwnPrices(call)))) return;
  const won = await resultOf(call, game);
  const bets = await call.all<Bet>`update bets set settled_at = ${call.now}
    where week = ${week} and player in (
      select player from bets where week = ${week} and settled_at is null order by player limit ${BATCH_SIZE}
    ) returning player, side, amount`;
  for (const bet of bets) {
    const payout = payoutOf(bet, won);
    if (payout) await call.pay(bet.player, payout, BET);
  }
  const about = `big game ${week}`;
  const news = bets.map((bet) => ({ player: bet.player, about, text: resultFor(bet, won), screen: 'game' }));
  await informEach(call, news);
}

function resultFor(bet: Bet, won: Side | null) {
  if (!won) return `🏟️ The Big Game ended in a flat week · your ${inCoins(bet.amount)} came back`;
  const payout = payoutOf(bet, won);
  const outcome = payout ? `you won ${inCoins(payout)}` : `your ${inCoins(bet.amount)} are gone`;
  return `🏟️ The ${won === 'bull' ? 'Bulls' : 'Bears'} won the Big Game · ${outcome}`;
}

export const bigGameWeek = every(120, async (call) => {
  await settleBets(call);
  await neighboursBet(call);
});
