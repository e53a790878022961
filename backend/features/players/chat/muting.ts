import { personsOf } from '../../../city/hall/persons.ts';
import type { Reading } from '../../../define.ts';

interface Report {
  /** What was said. */
  line: number;
  player: string;
}

/** How many lines at least so many persons have reported. Accounts that were made for it silence nobody. */
export async function reportedByPersons(call: Reading, reports: Report[], least: number) {
  const persons = await personsOf(call, [...new Set(reports.map(({ player }) => player))]);
  const count = new Map<number, number>();
  for (const { line, player } of reports)
    if (persons.get(player)?.counts) count.set(line, (count.get(line) ?? 0) + 1);
  return [...count.values()].filter((people) => people >= least).length;
}
