import type { Front } from '../../../../records/fronts.ts';
import { DAYENV, inLight } from '../../../map/light/light.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { lookDraw } from '../../players/looks/figure/figure.ts';
import { wornBy } from '../../players/looks/looks.ts';
import { drawGuest } from '../pictures.ts';
import { TILE } from '../view.ts';

/** Steps of a stride for each tile, so that no foot slides. */
const STEPS_A_TILE = 4.4;
/** A figure that is drawn by hand is 20 high, and a guest 72. */
const FIGURE = 3.6;

/** One of the eight steps of a stride, on the feet, or on a seat. */
export type Pose = number | 'i' | 'sit';

export function stepAfter(tiles: number) {
  return Math.floor((tiles * STEPS_A_TILE) % 8);
}

/** Draws a player whose feet, or whose seat, are at (x, y) in the room's units. */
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
