import { voicesAmong } from '../../../city/hall/persons.ts';
import type { Reading } from '../../../define.ts';

/** Whether at least so many persons are among those who have reported something. Accounts that were made for it silence nobody. */
export async function reportedByPersons(call: Reading, reports: { player: string }[], least: number) {
  if (reports.length < least) return false;
  const voices = await voicesAmong(
    call,
    reports.map(({ player }) => player),
  );
  return voices.length >= least;
}
