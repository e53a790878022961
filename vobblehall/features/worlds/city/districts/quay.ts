import { CUR } from '../../../../map/light/light.ts';
import { isPlaza } from '../../../../map/plots/grid.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { diamond } from '../../../../map/shapes/plot-shape.ts';
import { mBand, mLine } from '../plot-drawing.ts';

/** The last column of the harbour's land, in a lighter stone. */
const EDGE = 62;

export function drawQuay(surface: Surface, x: number, y: number, sx: number, sy: number) {
  if (isPlaza(x, y)) return;
  diamond(surface, sx, sy, 1.004);
  surface.fillStyle = x === EDGE ? '#dccda6' : '#c9c0ae';
  surface.fill();
  for (const isAlongX of [true, false])
    for (const v of [-0.5, 0]) mLine(surface, sx, sy, 'rgba(84,78,68,.13)', 0.8, { isAlongX, v });
  if (CUR.w === 'snow')
    mBand(surface, sx, sy, 'rgba(242,247,255,.6)', { isAlongX: true, v: [-0.502, 0.502] });
}
