/** Which buildings are insured. What happens to one is paid for, however late its owner repairs it. */
import { type Building, type Call, ending, type Reading, recordPart } from '../../../define.ts';
import type { Point } from '../../plots/ground.ts';

export async function insuredUntil(call: Reading, { building }: Building) {
  const insurance = await call.one<{
    until: Date;
  }>`select until from insurances where building = ${building}`;
  return insurance?.until ?? null;
}

/** Whether the insurance pays for something that happens, or has happened, at a time. */
export async function isInsured(call: Reading, building: Building, at: Date) {
  const until = await insuredUntil(call, building);
  return until !== null && until > at;
}

/** What was paid for a cheaper building insures a dearer one for less long. */
export async function insureDearer(call: Call, { building }: Building, before: number, now: number) {
  if (now <= before) return;
  await call.all`update insurances set until = ${call.now}::timestamptz + (until - ${call.now}) * ${before / now}::float8
    where building = ${building} and until > ${call.now}`;
}

/** The damaged buildings of a player whose repair costs nothing. */
export const coveredRuins = recordPart(async (call, { id }) => ({
  covered: await call.all<Point>`select x, y from plots join insurances using (building)
    where owner = ${id} and until > damaged_at`,
}));

export const insurance = ending({
  end: (call, { building }) => call.all`delete from insurances where building = ${building}`,
});
