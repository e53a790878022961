import { votersAmong } from '../../../city/hall/persons.ts';
import type { Reading } from '../../../define.ts';

/** Whether enough players have reported something. New accounts don't count, and players in one home count once. */
export async function reportedByPersons(call: Reading, reports: { player: string }[], least: number) {
  if (reports.length < least) return false;
  const voices = await votersAmong(
    call,
    reports.map(({ player }) => player),
  );
  return voices.length >= least;
}
