import { area, bar, type Surface } from '../../../../map/shapes/paint.ts';
import { oval } from './strokes.ts';

/** Seen from the middle of the brim. */
const HATS = new Map<string, (surface: Surface) => void>([
  [
    'hat_crown',
    (surface) =>
      area(
        surface,
        '#f5c542',
        [-2.8, 0.4],
        [-2, -3.2],
        [-0.7, -1],
        [0, -3.8],
        [0.7, -1],
        [2, -3.2],
        [2.8, 0.4],
      ),
  ],
  [
    'hat_top',
    (surface) => {
      bar(surface, '#111', -3.2, 0, 6.4, 1.1);
      bar(surface, '#111', -2, -4, 4, 4.2);
      bar(surface, '#e84142', -2, -1.4, 4, 0.9);
    },
  ],
  [
    'hat_cowboy',
    (surface) => {
      oval(surface, '#8b5a2b', [0, 0.3], [4.4, 1.2]);
      bar(surface, '#8b5a2b', -1.8, -2.6, 3.6, 3);
    },
  ],
  [
    'hat_cap',
    (surface) => {
      oval(surface, '#e84142', [0, 0.6], [2.6, 2.6], Math.PI, 2 * Math.PI);
      bar(surface, '#e84142', 0, 0, 3.6, 0.9);
    },
  ],
]);

/** Draws a hat on a figure whose feet are on (x, y). */
export function v4Hat(surface: Surface, x: number, y: number, code: string | null | undefined) {
  const draw = HATS.get(code ?? '');
  if (!draw) return;
  surface.save();
  surface.translate(x, y - 15.2);
  draw(surface);
  surface.restore();
}
