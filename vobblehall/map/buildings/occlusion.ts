import { TH, tileAt } from '../plots/grid.ts';
import { cachedPerCity } from '../plots/signatures.ts';
import { heightOn } from '../shapes/bulk.ts';
import { GR, RD } from '../view/projection.ts';
import { sizeOf, stripAt } from './large-buildings.ts';

/** The direction towards the viewer, for each rotation of the map. */
const VIEWER_DIRECTIONS = [
  [1, 1],
  [1, -1],
  [-1, -1],
  [-1, 1],
] as const;
/** Plots behind a building that it can hide. */
const MAX_DISTANCE = 7;
/** Pixels that an object must be below a building's roof. */
const ROOF = 18;

/** Whether a building hides an object at (x, y), in plots, and `up` pixels above the ground. */
export function isHidden(x: number, y: number, up = 0) {
  const cached = hidden();
  const key = ((Math.round(4 * x) * 512 + Math.round(4 * y)) * 512 + up) * 512 + GR.r;
  const isCovered = cached.get(key) ?? hides(x, y, up);
  cached.set(key, isCovered);
  return isCovered;
}

/** Cached for each quarter of a plot, as every moving object asks in every frame. */
const hidden = cachedPerCity(() => new Map<number, boolean>());

function hides(x: number, y: number, up: number) {
  const [dx, dy] = VIEWER_DIRECTIONS[GR.r as 0 | 1 | 2 | 3];
  for (let away = 0.5; away < MAX_DISTANCE; away += 0.5) {
    const plot = [Math.round(x + away * dx), Math.round(y + away * dy)] as const;
    const tile = stripAt(...plot)?.tile ?? tileAt(...plot);
    if (!tile?.item) continue;
    const toMiddle = (sizeOf(tile) - 1) / 2;
    const nearer = RD(tile.x - toMiddle, tile.y - toMiddle) - RD(x, y);
    if (nearer > 0 && heightOn(tile) + ROOF > (nearer * TH) / 2 + up) return true;
  }
  return false;
}
