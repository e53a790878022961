import type { Front } from '../../../../records/fronts.ts';
import { DAYENV, inLight } from '../../../map/light/light.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { lookDraw } from '../../players/looks/figure/figure.ts';
import { wornBy } from '../../players/looks/looks.ts';
import { drawGuest } from '../pictures.ts';
import { TILE } from '../view.ts';

/** Steps of the walk cycle for each tile. With another number, feet would slide over the floor. */
const STEPS_A_TILE = 4.4;
/** Scales the simple figure, which is 20 high, to the 72 of a guest's picture. */
const FIGURE = 3.6;

/** One of the eight steps of the walk cycle, `i` for standing, or `sit`. */
export type Pose = number | 'i' | 'sit';

export function stepAfter(tiles: number) {
  return Math.floor((tiles * STEPS_A_TILE) % 8);
}

/** Draws a player with their feet, or their seat, at (x, y) in room units. */
export function drawFigure(surface: Surface, handle: string, x: number, y: number, front: Front, pose: Pose) {
  if (drawGuest(surface, handle, `${front}_${pose}`, x, y, TILE)) return;
  const worn = wornBy(handle);
  surface.save();
  surface.translate(x, y - (pose === 'sit' ? 12 : 0));
  surface.scale(FIGURE, FIGURE);
  const phase = typeof pose === 'number' ? (pose / 4) * Math.PI : 0;
  inLight(DAYENV, () => lookDraw(surface, 0, 0, phase, worn?.look, worn, true));
  surface.restore();
}
