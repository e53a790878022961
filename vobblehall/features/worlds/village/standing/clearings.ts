import { villageFeatures } from '../../../../../records/worlds/village/land.ts';
import type { Cell } from '../../../../../records/worlds/village/layout.ts';
import { footpaths } from '../land/footpaths.ts';
import { routeAlong } from '../routes.ts';
import { isPasture } from './pastures.ts';

export const ORCHARD = [43, 45, 47, 49].flatMap((u) => [54, 56, 58].map((v): Cell => [u, v]));

const keys = new Set<string>();

/** Keeps wild trees away from a cell, and from `around` cells on each side. */
function clear([u, v]: Cell, around: number) {
  for (let du = -around; du <= around; du++)
    for (let dv = -around; dv <= around; dv++) keys.add(`${Math.round(u) + du},${Math.round(v) + dv}`);
}

for (const cell of ORCHARD) clear(cell, 1);
for (const { code, u, v } of villageFeatures()) if (code !== 'k_wfence') clear([u, v], 1);
for (const path of footpaths) for (const cell of routeAlong([path]).points) clear(cell, 0);

export function isClearing(u: number, v: number) {
  return keys.has(`${u},${v}`) || isPasture(u, v);
}
