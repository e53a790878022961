import { zezoT } from '../../../core/language/language.ts';
import { lamplit } from '../../../map/buildings/custom-house/house-cells.ts';
import type { Rgb } from '../../../map/light/colours.ts';
import { CUR } from '../../../map/light/light.ts';
import { bar, type Surface, spot } from '../../../map/shapes/paint.ts';

const WOOD: Rgb = [124, 84, 52];
const RED: Rgb = [179, 39, 45];
const CREAM: Rgb = [255, 250, 240];

/** Draws a sign on two posts. It stays readable at night. */
export function drawBoard(surface: Surface, x: number, y: number, text: string, scale = 1) {
  surface.save();
  surface.translate(x, y);
  surface.scale(scale, scale);
  surface.font = '800 11px "DM Sans", sans-serif';
  const words = zezoT(text);
  const width = 18 + surface.measureText(words).width;
  const lit = 1 + 0.35 * CUR.night;
  spot(surface, 'rgba(14,30,30,.22)', 5, 1, 0.45 * width, 4);
  for (const side of [-0.32, 0.32]) bar(surface, lamplit(WOOD, 1), side * width - 1.5, -22, 3, 23);
  bar(surface, lamplit(RED, 1), -width / 2 - 1.5, -39.5, width + 3, 20);
  bar(surface, lamplit(CREAM, lit), -width / 2, -38, width, 17);
  if (CUR.w === 'snow') bar(surface, lamplit([255, 255, 255], 1), -width / 2 - 2, -42, width + 4, 3);
  surface.fillStyle = lamplit(RED, 1 - 0.3 * CUR.night);
  surface.textAlign = 'center';
  surface.fillText(words, 0, -25.5);
  surface.restore();
}
