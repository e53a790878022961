import type { Entry, Team } from './scoring.ts';

/** In parts of ten, for the best three. */
const SHARES = [5n, 3n, 2n];
export const PRIZES = SHARES.length;

/**
 * What each winning wallet gets of a pot, in wei; together that is all of it. Only who has scored wins: what a missing
 * third place would get goes to the first two. A clan's prize is split over its members who entered.
 */
export function prizesOf(teams: Team[]) {
  const pot = sum(teams.flatMap(({ entries }) => entries).map(stakeOf));
  const winners = teams.filter(({ score }) => score > 0).slice(0, PRIZES);
  const all = sum(SHARES.slice(0, winners.length));
  const prizes = new Map<string, bigint>();
  for (const [place, { entries }] of winners.entries()) {
    const prize = (pot * (SHARES[place] ?? 0n)) / all;
    for (const { wallet } of entries) prizes.set(wallet, prize / BigInt(entries.length));
  }
  // What can't be divided goes to whoever stands first.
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
