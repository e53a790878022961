/** Shifts that players work in others' shops. Each raises a shop's rent for some hours. */
import { shiftRules } from '../../../../records/leisure/jobs.ts';
import { HOUR } from '../../../../records/time.ts';
import { ending, type Player, type Reading } from '../../../define.ts';

const SHIFT_DURATION = shiftRules.hours * HOUR;

export interface Shift {
  from: number;
  until: number;
}

/** The owner's shifts by building, from old to new. */
export async function shiftsFor(call: Reading, { id }: Player) {
  const worked = await call.all<{ building: number; at: Date }>`select building, shifts.at
    from shifts join plots using (building) where owner = ${id} and lifts order by shifts.at`;
  const shifts = new Map<number, Shift[]>();
  for (const { building, at } of worked) {
    const shift = { from: at.getTime(), until: at.getTime() + SHIFT_DURATION };
    shifts.set(building, [...(shifts.get(building) ?? []), shift]);
  }
  return shifts;
}

/** A new owner has to offer jobs again. */
export const jobs = ending({
  handOver: (call, { building }) => call.all`delete from jobs_offered where building = ${building}`,
  async end(call, { building }) {
    await call.all`delete from jobs_offered where building = ${building}`;
    await call.all`delete from shifts where building = ${building}`;
  },
});
