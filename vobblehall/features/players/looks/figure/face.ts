import type { Point, Surface } from '../../../../map/shapes/paint.ts';
import type { Body } from './body.ts';
import { oval } from './strokes.ts';

/** Of the head. */
export const RADIUS = 2.3;

/** Hair that hangs behind the face is drawn before the face, which then comes once more. */
export function drawFace(surface: Surface, { skin }: Body, [x, y]: Point, size: Point, rim = 0.78) {
  const light = surface.createRadialGradient(x - 1, y - 1.1, 0, x, y, RADIUS);
  light.addColorStop(0, skin(1.12));
  light.addColorStop(0.75, skin(1));
  light.addColorStop(1, skin(rim));
  oval(surface, light, [x, y], size);
}

export function drawEyes(surface: Surface, { extra, isNear }: Body, lower = 0) {
  if (extra === 'Glasses' || extra === 'Shades') return;
  for (const x of [-0.95, 0.85]) {
    oval(surface, '#1b1b22', [x, 0.15 + lower], [0.34, 0.42]);
    if (isNear) oval(surface, '#fff', [x + 0.1, lower], [0.11, 0.11]);
  }
}
