import { GREEN_CITY } from '../../../../records/ordinances.ts';
import { edgeDistance, type Service as Kind } from '../../../../records/surroundings.ts';
import { bqAt } from '../../../map/plots/building-jobs.ts';
import type { Plot } from '../../../map/state.ts';
import { ZEZO } from '../../../map/state.ts';
import { V3 } from '../../../map/town.ts';

/** A working building that affects the plots around it. */
export interface Service extends Plot {
  s: Kind;
  size: number;
  /** Its reach, in plots. */
  r: number;
}

/** The Mayor's order lets parks reach one plot farther, and halves smoke. */
function isGreen() {
  return V3.hall?.ordinance === 'green';
}

export function v3Svc(): Service[] {
  const further = isGreen() ? GREEN_CITY.parkReach : 0;
  return Object.values(ZEZO.map).flatMap((tile) => {
    const { x, y, item, damaged_at } = tile;
    const { svc, radius, size = 1 } = (item && ZEZO.byCode[item]) || {};
    const r = (radius ?? 0) + (svc === 'park' ? further : 0);
    return svc && !damaged_at && !bqAt(tile) ? { x, y, s: svc, r, size } : [];
  });
}

/** Counts what reaches a plot: services, smoke, police and fire stations. */
export function v3Cell(services: readonly Service[], x: number, y: number) {
  const smoke = isGreen() ? GREEN_CITY.smoke : 1;
  const cell = { value: 0, poll: 0, safe: 0, fire: 0 };
  for (const service of services) {
    const away = Math.max(0, edgeDistance({ x, y }, 1, service, service.size));
    if (away > service.r) continue;
    if (service.s === 'industry') {
      // Factories aren't affected by their own smoke.
      if (away) cell.poll += smoke;
      continue;
    }
    cell.value++;
    if (service.s === 'police') cell.safe++;
    if (service.s === 'fire') cell.fire++;
    if (service.s === 'park' && away <= 1) cell.poll -= 0.5;
  }
  return cell;
}
