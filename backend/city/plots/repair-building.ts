import type { Call } from '../../define.ts';
import type { Point } from './ground.ts';

/** Repairs a building. The rent of a shop starts again from zero. */
export function repairBuilding(call: Call, { x, y }: Point) {
  return call.all`update plots set damaged_at = null, damage_kind = null,
      rent_from = case when rent_from is not null then ${call.now}::timestamptz end
    where x = ${x} and y = ${y} and damaged_at is not null`;
}
