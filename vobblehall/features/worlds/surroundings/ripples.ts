import { CUR } from '../../../map/light/light.ts';
import { hsh } from '../../../map/plots/hash.ts';
import type { Point, Surface } from '../../../map/shapes/paint.ts';

/** Draws light on a lake. `onLake` converts a direction, and a distance of 0 (the middle) to 1 (the shore). */
export function drawRipples(
  surface: Surface,
  seconds: number,
  count: number,
  onLake: (away: number, angle: number) => Point,
) {
  surface.strokeStyle = `rgba(255,255,255,${(0.5 * (1 - 0.6 * CUR.night)).toFixed(2)})`;
  surface.lineWidth = 1.2;
  surface.beginPath();
  for (let ripple = 0; ripple < count; ripple++) {
    const strength = Math.sin(2 * seconds + 1.3 * ripple);
    if (strength < 0.3) continue;
    const away = 0.85 * Math.sqrt(hsh(11, ripple) / 1000);
    const [x, y] = onLake(away, (hsh(ripple, 11) / 1000) * 2 * Math.PI);
    surface.moveTo(x - 4 - 6 * strength, y);
    surface.lineTo(x + 4 + 6 * strength, y);
  }
  surface.stroke();
}
