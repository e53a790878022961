import { TH, tileAt } from '../plots/grid.ts';
import { untilItChanges } from '../plots/signatures.ts';
import { heightOn } from '../shapes/bulk.ts';
import { GR, RD } from '../view/projection.ts';
import { partAt, sizeOf } from './large-buildings.ts';

/** Towards the viewer, in plots, by the turn of the map. */
const NEARER = [
  [1, 1],
  [1, -1],
  [-1, -1],
  [-1, 1],
] as const;
/** The tallest buildings hide what is so many plots behind them. */
const FARTHEST = 7;
/** What is hidden must lie below a building's roof by so many pixels. */
const ROOF = 18;

/**
 * Whether a building stands between the viewer and somebody at (x, y), in plots, or something that is `up` pixels above
 * that place.
 */
export function isHidden(x: number, y: number, up = 0) {
  const known = hidden();
  const key = ((Math.round(4 * x) * 512 + Math.round(4 * y)) * 512 + up) * 512 + GR.r;
  const isKnown = known.get(key) ?? hides(x, y, up);
  known.set(key, isKnown);
  return isKnown;
}

/** Asked of everything that moves, in every frame: remembered for each quarter of a plot. */
const hidden = untilItChanges(() => new Map<number, boolean>());

function hides(x: number, y: number, up: number) {
  const [dx, dy] = NEARER[GR.r as 0 | 1 | 2 | 3];
  for (let away = 0.5; away < FARTHEST; away += 0.5) {
    const plot = [Math.round(x + away * dx), Math.round(y + away * dy)] as const;
    const tile = partAt(...plot)?.tile ?? tileAt(...plot);
    if (!tile?.item) continue;
    const toMiddle = (sizeOf(tile) - 1) / 2;
    const nearer = RD(tile.x - toMiddle, tile.y - toMiddle) - RD(x, y);
    if (nearer > 0 && heightOn(tile) + ROOF > (nearer * TH) / 2 + up) return true;
  }
  return false;
}
