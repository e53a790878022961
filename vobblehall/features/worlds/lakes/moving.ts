import { CUR } from '../../../map/light/light.ts';
import { sprDir } from '../../../map/pictures/facings.ts';
import { hsh } from '../../../map/plots/hash.ts';
import { type Surface, spot } from '../../../map/shapes/paint.ts';
import type { View } from '../../../map/view/view.ts';
import { onLake } from './places.ts';

const RIPPLES = 44;
/** In seconds: once around the lake. */
const LAP = 52.4;

/** Light on the water, and a sail that goes around the lake. */
export function drawMoving(surface: Surface, { seconds }: View) {
  surface.strokeStyle = `rgba(255,255,255,${(0.5 * (1 - 0.6 * CUR.night)).toFixed(2)})`;
  surface.lineWidth = 1.2;
  surface.beginPath();
  for (let ripple = 0; ripple < RIPPLES; ripple++) {
    const strength = Math.sin(2 * seconds + 1.3 * ripple);
    if (strength < 0.3) continue;
    const away = 0.85 * Math.sqrt(hsh(11, ripple) / 1000);
    const [x, y] = onLake(away, (hsh(ripple, 11) / 1000) * 2 * Math.PI);
    surface.moveTo(x - 4 - 6 * strength, y);
    surface.lineTo(x + 4 + 6 * strength, y);
  }
  surface.stroke();
  const angle = (2 * Math.PI * seconds) / LAP;
  const [x, y] = onLake(0.55, angle);
  spot(surface, 'rgba(255,255,255,.35)', x - 8, y + 4, 34, 7);
  // Along the grid's axes, whichever way it goes more.
  const [du, dv] = [-Math.sin(angle), Math.cos(angle)];
  const facing = Math.abs(du) > Math.abs(dv) ? (du > 0 ? 'px' : 'nx') : dv > 0 ? 'pz' : 'nz';
  sprDir(surface, 'boat_sail_', facing, x, y + Math.sin(2 * seconds), 2.4);
}
