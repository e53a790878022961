import { potPrizes } from '../../../../records/contests/tournaments.ts';
import type { Entry, Team } from './scoring.ts';

const SHARES = potPrizes.map(BigInt);
export const PRIZES = SHARES.length;

/** Splits the whole pot, in wei per wallet. Only teams with a score win. A clan's prize is split among its entrants. */
export function prizesOf(teams: Team[]) {
  const pot = sum(teams.flatMap(({ entries }) => entries).map(stakeOf));
  const winners = teams.filter(({ score }) => score > 0).slice(0, PRIZES);
  const all = sum(SHARES.slice(0, winners.length));
  const prizes = new Map<string, bigint>();
  for (const [place, { entries }] of winners.entries()) {
    const prize = (pot * (SHARES[place] ?? 0n)) / all;
    for (const { wallet } of entries) prizes.set(wallet, prize / BigInt(entries.length));
  }
  // The first winner gets the remainder of the divisions.
  const [first] = prizes.keys();
  if (first) prizes.set(first, (prizes.get(first) ?? 0n) + pot - sum([...prizes.values()]));
  return prizes;
}

function stakeOf({ stake }: Entry) {
  return BigInt(stake);
}

function sum(amounts: bigint[]) {
  return amounts.reduce((all, amount) => all + amount, 0n);
}
