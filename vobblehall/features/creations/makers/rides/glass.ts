/*
 * Paints a pane of glass: a sky gradient with a sharp horizon halfway down, then two slanted
 * streaks of light.
 */
import type { Point, Surface } from '../../../../map/shapes/paint.ts';
import { softShape, solid } from '../showroom/solid.ts';

export function drawGlass(surface: Surface, shape: Path2D, [left, top]: Point, [width, height]: Point) {
  const sky = surface.createLinearGradient(0, top, 0, top + height);
  sky.addColorStop(0, '#e9f7ff');
  sky.addColorStop(0.48, '#9fd0ee');
  sky.addColorStop(0.52, '#6f9fc4');
  sky.addColorStop(1, '#3f5f86');
  solid(surface, shape, sky, { round: 5, gloss: 0.2 });
  surface.save();
  // The streaks lean by half the height, so they can leave the pane. At 14 by 18, the second one
  // starts 5.6 across at the bottom but 14.6 at the top, where the clip cuts it.
  surface.clip(shape);
  surface.fillStyle = 'rgb(255 255 255 / 0.34)';
  for (const [share, wide] of [
    [0.22, 0.12],
    [0.4, 0.05],
  ] as const) {
    const x = left + share * width;
    const lean = 0.5 * height;
    surface.fill(
      softShape(
        1,
        [x + lean, top],
        [x + lean + wide * width, top],
        [x + wide * width, top + height],
        [x, top + height],
      ),
    );
  }
  surface.restore();
}
