import { FIELDS } from '../../../../../records/worlds/village/land.ts';
import { glowImg, shine } from '../../../../map/light/glow.ts';
import { CUR } from '../../../../map/light/light.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import type { View } from '../../../../map/view/view.ts';
import { vP } from '../places.ts';

export function drawGusts(surface: Surface, view: View) {
  const strength = 0.1 * (1 - CUR.night);
  if (strength < 0.03) return;
  for (const [u, v, w, h, crop] of FIELDS) {
    if (crop !== 'wheat') continue;
    for (const gust of [0, 1]) {
      const progress = (0.13 * view.seconds + gust / 2 + u / 7) % 1;
      const [x, y] = vP(u + w * progress - 0.5, v + h * (0.3 + 0.4 * gust) - 0.5);
      shine(
        surface,
        glowImg(255, 232, 150),
        strength * Math.sin(Math.PI * progress),
        x,
        y - 6,
        46 * h ** 0.5,
        22 * h ** 0.5,
      );
    }
  }
}
