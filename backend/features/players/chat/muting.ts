import { votersAmong } from '../../../city/hall/persons.ts';
import type { Reading } from '../../../define.ts';

/** Whether enough players have reported something. New accounts don't count, and players in one home count once. */
export async function reportedByPersons(call: Reading, reports: { player: string }[], least: number) {
  if (reports.length < least) return false;
  const voters = await votersAmong(
    call,
    reports.map(({ player }) => player),
  );
  return voters.length >= least;
}
