import type { LakesParty } from '../../../../../records/worlds/lakes/life.ts';
import { counted, fmtClock } from '../../../../shared/format.ts';

export function guestsUntil({ guests, ends_at }: LakesParty) {
  return `${counted(guests, 'guest')} · until ${fmtClock(ends_at)}`;
}

/** Describes where a cell is on the map. */
export function wkArea(u: number, v: number) {
  if (u >= 64) return v < 30 ? 'in the north of Lakeside Hills' : 'in the south of Lakeside Hills';
  if (u < 14 && v > 40) return 'near the airstrip';
  if (((u - 32) / 17.1) ** 2 + ((v - 32) / 15.3) ** 2 < 1) return 'close to the lake';
  if (v < 14) return 'along the north road';
  if (v > 49) return 'along the south road';
  return u < 32 ? 'on the west side' : 'on the east side';
}
