import { sprDir } from '../../../map/pictures/facings.ts';
import { type Surface, spot } from '../../../map/shapes/paint.ts';
import type { View } from '../../../map/view/view.ts';
import { drawRipples } from '../surroundings/ripples.ts';
import { onLake } from './places.ts';

const RIPPLES = 44;
/** Seconds that the sailing boat takes for a round. */
const LAP = 52.4;

export function drawMoving(surface: Surface, { seconds }: View) {
  drawRipples(surface, seconds, RIPPLES, onLake);
  const angle = (2 * Math.PI * seconds) / LAP;
  const [x, y] = onLake(0.55, angle);
  spot(surface, 'rgba(255,255,255,.35)', x - 8, y + 4, 34, 7);
  // The closest of the four directions.
  const [du, dv] = [-Math.sin(angle), Math.cos(angle)];
  const facing = Math.abs(du) > Math.abs(dv) ? (du > 0 ? 'px' : 'nx') : dv > 0 ? 'pz' : 'nz';
  sprDir(surface, 'boat_sail_', facing, x, y + Math.sin(2 * seconds), 2.4);
}
