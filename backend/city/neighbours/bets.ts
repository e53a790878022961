/** AI players bet on both sides of the Big Game, so that there is a game even for the first player. */
import type { Side } from '../../../records/contests/big-game.ts';
import { bigGame } from '../../content/town/big-game.ts';
import type { Call } from '../../define.ts';
import { gameNow, placeBet } from '../contests/big-game.ts';
import { seededDice, shuffled } from '../founding/dice.ts';
import { aiPlayersOf } from './neighbours.ts';

/** AI players on each side. */
const NEIGHBOURS = 5;

export async function neighboursBet(call: Call) {
  const game = await gameNow(call);
  // In its first week, a new city gets its bets late, so that it has a game.
  const isOver = call.now >= game.closes && (await call.one`select week from bets limit 1`);
  if (isOver) return;
  const aiPlayers = await aiPlayersOf(call);
  const ids = aiPlayers.map(({ id }) => id);
  if (await call.one`select player from bets where week = ${game.week} and player = any(${ids}) limit 1`)
    return;
  const amount = bigGame.neighbours / NEIGHBOURS;
  const dice = seededDice(Math.floor(game.closes.getTime() / 1000) % 1_000_000);
  const wealthy = shuffled(
    aiPlayers.filter(({ balance }) => balance >= 2 * amount),
    dice,
  );
  // The same number on each side, even if only a few can afford it.
  const pairs = Math.min(NEIGHBOURS, Math.floor(wealthy.length / 2));
  for (const [index, { id: player }] of wealthy.slice(0, 2 * pairs).entries()) {
    const side: Side = index % 2 ? 'bear' : 'bull';
    await placeBet(call, game, { player, side, amount });
  }
}
