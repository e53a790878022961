import { TH, tileAt } from './grid.ts';
import { GR, RD } from './projection.ts';
import { IH } from './shapes/bulk.ts';

/** Towards the viewer, in plots, by the turn of the map. */
const NEARER = [
  [1, 1],
  [1, -1],
  [-1, -1],
  [-1, 1],
] as const;
/** The tallest buildings hide what is so many plots behind them. */
const FARTHEST = 6;
/** What is hidden must lie below a building's roof by so many pixels. */
const ROOF = 18;

/** Whether a building stands between the viewer and somebody at (x, y), in plots. */
export function isHidden(x: number, y: number) {
  const [dx, dy] = NEARER[GR.r as 0 | 1 | 2 | 3];
  for (let away = 0.5; away < FARTHEST; away += 0.5) {
    const plot = [Math.round(x + away * dx), Math.round(y + away * dy)] as const;
    const building = tileAt(...plot)?.item;
    const height = ((RD(...plot) - RD(x, y)) * TH) / 2;
    if (building && (IH.get(building) ?? 0) + ROOF > height && height > 0) return true;
  }
  return false;
}
