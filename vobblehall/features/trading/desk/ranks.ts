const DRANKS = [
  { from: 0, name: 'Intern' },
  { from: 100_000, name: 'Analyst' },
  { from: 110_000, name: 'Associate' },
  { from: 125_000, name: 'Vice President' },
  { from: 150_000, name: 'Director' },
  { from: 200_000, name: 'Managing Director' },
  { from: 300_000, name: 'Partner' },
  { from: 500_000, name: 'Wolf of Wall Street' },
] as const;

/** The rank, the next one if there is any, and the progress to it in percent. */
export function dRankOf(value: number) {
  const rank = DRANKS.findLast(({ from }) => from <= value) ?? DRANKS[0];
  const i = DRANKS.indexOf(rank);
  const next = DRANKS.at(i + 1);
  const percent = next ? Math.max(0, ((value - rank.from) / (next.from - rank.from)) * 100) : 100;
  return { i, name: rank.name, next, percent };
}
