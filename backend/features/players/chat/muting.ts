import { voicesAmong } from '../../../city/hall/persons.ts';
import type { Reading } from '../../../define.ts';

interface Report {
  /** What was said. */
  line: number;
  player: string;
}

/** How many lines at least so many persons have reported. Accounts that were made for it silence nobody. */
export async function reportedByPersons(call: Reading, reports: Report[], least: number) {
  let reported = 0;
  for (const line of new Set(reports.map((report) => report.line))) {
    const players = reports.filter((report) => report.line === line).map(({ player }) => player);
    if (players.length >= least && (await voicesAmong(call, players)).length >= least) reported++;
  }
  return reported;
}
