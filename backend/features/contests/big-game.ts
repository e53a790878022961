import { type GameInfo, MIN_BET, type Side } from '../../../records/contests/big-game.ts';
import { type Game, gameNow, moveOf, placeBet, stakesOf } from '../../city/contests/big-game.ts';
import { recordAction } from '../../city/earning/doings.ts';
import { mostStake, payoutOf } from '../../city/economy/markets/big-game.ts';
import { empireOf } from '../../city/empire.ts';
import { coins, need, oneOf, type Player, proc, type Reading, reads } from '../../define.ts';

interface Bet {
  side: Side;
  amount: number;
}

function betOf(call: Reading, week: string, me: Player | undefined) {
  return call.one<Bet & { settled_at: Date | null }>`select side, amount, settled_at from bets
    where week = ${week} and player = ${me?.id ?? null}`;
}

/** The game before this one, if it is decided. */
async function lastGame(call: Reading, next: Game, me: Player | undefined): Promise<GameInfo['last']> {
  const game = await call.one<{ week: string; winner: Side | null; move: number; pool: number }>`
    select * from big_games where week = ${next.week}::date - 7`;
  if (!game) return null;
  const { week, winner, move, pool } = game;
  const bet = await betOf(call, week, me);
  return { winner, move, pool, mine: bet ? { amount: bet.amount, payout: payoutOf(bet, winner) } : null };
}

async function infoOf(call: Reading, game: Game, me: Player | undefined): Promise<GameInfo> {
  const { week, closes, ends } = game;
  const bet = await betOf(call, week, me);
  return {
    ...(await stakesOf(call, week)),
    move: await moveOf(call, game),
    open: call.now < closes,
    closes: closes.toISOString(),
    ends: ends.toISOString(),
    mine: bet && !bet.settled_at ? { side: bet.side, amount: bet.amount } : null,
    most: me ? mostStake((await empireOf(call, me)).level) : null,
    last: await lastGame(call, game, me),
  };
}

export const empire_game_info = reads({}, async (call) => {
  const me = await call.signedInPlayer();
  return infoOf(call, await gameNow(call), me);
});

/** Bets coins on one side. Possible once a week, and only until the result can be foreseen. */
export const empire_bet = proc(
  { p_side: oneOf('bull', 'bear'), p_amount: coins },
  async (call, { p_side: side, p_amount: amount }) => {
    const me = await call.me();
    const game = await gameNow(call);
    need(call.now < game.closes, 'bets_closed');
    need(!(await betOf(call, game.week, me)), 'already_bet');
    need(amount >= MIN_BET, 'too_small');
    need(amount <= mostStake((await empireOf(call, me)).level), 'bet_limit');
    await placeBet(call, game, { player: me.id, side, amount });
    await recordAction(call, me, 'bet');
    return infoOf(call, game, me);
  },
);
