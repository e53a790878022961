/** Damage is covered if the building was insured when it happened, however late the repair. */
import { type Building, type Call, ending, type Reading, recordPart } from '../../../define.ts';
import type { Point } from '../../plots/ground.ts';

export async function insuredUntil(call: Reading, { building }: Building) {
  const insurance = await call.one<{
    until: Date;
  }>`select until from insurances where building = ${building}`;
  return insurance?.until ?? null;
}

export async function isInsured(call: Reading, building: Building, at: Date) {
  const until = await insuredUntil(call, building);
  return until !== null && until > at;
}

/** Shortens the insurance of a building that has become more expensive. */
export async function shortenInsurance(call: Call, { building }: Building, before: number, now: number) {
  if (now <= before) return;
  await call.all`update insurances set until = ${call.now}::timestamptz + (until - ${call.now}) * ${before / now}::float8
    where building = ${building} and until > ${call.now}`;
}

/** Damaged buildings that are repaired for free. */
export const coveredRuins = recordPart(async (call, { id }) => ({
  covered: await call.all<Point>`select x, y from plots join insurances using (building)
    where owner = ${id} and until > damaged_at`,
}));

export const insurance = ending({
  end: (call, { building }) => call.all`delete from insurances where building = ${building}`,
});
