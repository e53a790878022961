import { litc } from '../light/colours.ts';
import { bar, line, type Surface, spot } from './paint.ts';

/** Draws a person at (x, y). `stride` is the phase of their step in radians. */
export function drawPersonShape(surface: Surface, x: number, y: number, clothes: string, stride: number) {
  const trousers = litc([40, 40, 50], 1);
  const step = 1.1 * Math.sin(stride);
  spot(surface, 'rgba(0,0,0,.25)', x, y, 3.5, 1.6);
  line(surface, trousers, 1.4, [x - 1, y - 5], [x - 1 + step, y]);
  line(surface, trousers, 1.4, [x + 1, y - 5], [x + 1 - step, y]);
  bar(surface, clothes, x - 2.4, y - 11, 4.8, 6.5);
  spot(surface, litc([240, 200, 170], 1), x, y - 13.2, 2.4);
}
