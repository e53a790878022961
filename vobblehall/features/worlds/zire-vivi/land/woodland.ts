import { cellsOf, keyOf, PARK_SIDE } from '../../../../../records/worlds/zire-vivi/ground.ts';
import { gNoise } from '../../../../map/plots/hash.ts';
import { SURROUNDING_CELLS } from '../around.ts';
import { PARK } from '../state.ts';

/** Cells around buildings without wild trees. */
const CLEARING_WIDTH = 2;
/** The radius of the meadow behind the gate, in cells. */
const MEADOW = 13;

let cached: { items: unknown; cleared: ReadonlySet<string> } | undefined;

function clearings() {
  const items = PARK.view?.items ?? [];
  if (cached?.items === items) return cached.cleared;
  const cleared = new Set<string>();
  for (const item of items) {
    const entry = PARK.byCode.get(item.code);
    for (const [u, v] of entry ? cellsOf(item, entry) : [])
      for (let du = -CLEARING_WIDTH; du <= CLEARING_WIDTH; du++)
        for (let dv = -CLEARING_WIDTH; dv <= CLEARING_WIDTH; dv++) cleared.add(keyOf(u + du, v + dv));
  }
  cached = { items, cleared };
  return cleared;
}

export function isWooded(u: number, v: number) {
  if (v >= PARK_SIDE) return v < PARK_SIDE + 1 && (u < 4 || u > 43);
  if (Math.min(u, v, PARK_SIDE - 1 - u) < 0) return gNoise(1.5 * u + 40, 1.5 * v) > 0.22;
  if (Math.hypot(u - 23.5, v - PARK_SIDE) < MEADOW || clearings().has(keyOf(u, v))) return false;
  return gNoise(1.4 * u + 9, 1.4 * v) > 0.42;
}

/** How dark the ground below trees is. Fades towards the edge of the map, where the land continues. */
export function shadeOfWoods(u: number, v: number) {
  const inside = Math.min(u, v, PARK_SIDE - 1 - u, PARK_SIDE - 1 - v) + SURROUNDING_CELLS;
  return isWooded(u, v) ? 0.16 * Math.min(1, inside / SURROUNDING_CELLS) : 0;
}
