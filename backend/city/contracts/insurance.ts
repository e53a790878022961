/** Which buildings are insured. What happens to one is paid for, however late its owner repairs it. */
import type { Call, Player, Reading } from '../../define.ts';
import type { BuiltPlot } from '../buildings.ts';
import type { Point } from '../ground.ts';

export async function insuredUntil(call: Reading, { building }: BuiltPlot) {
  const insurance = await call.one<{
    until: Date;
  }>`select until from insurances where building = ${building}`;
  return insurance?.until ?? null;
}

/** Whether the insurance pays for something that happens, or has happened, at a time. */
export async function isInsured(call: Reading, building: BuiltPlot, at: Date) {
  const until = await insuredUntil(call, building);
  return until !== null && until > at;
}

/** The damaged buildings of a player whose repair costs nothing. */
export function coveredOf(call: Reading, { id }: Player) {
  return call.all<Point>`select x, y from plots join insurances using (building)
    where owner = ${id} and until > damaged_at`;
}

export function endInsurance(call: Call, { building }: BuiltPlot) {
  return call.all`delete from insurances where building = ${building}`;
}
