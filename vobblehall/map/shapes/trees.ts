import { slot } from '../../core/slot.ts';
import { litc } from '../light/colours.ts';
import { CUR } from '../light/light.ts';
import { area, bar, type Surface, spot } from './paint.ts';

/** Draws a tree at (x, y). 1 is a pine, 2 a bush, and all others are round. */
export const tree = slot((surface: Surface, x: number, y: number, kind = 0, scale = 1): void => {
  if (kind === 1) drawPine(surface, x, y, scale);
  else if (kind === 2) drawBush(surface, x, y, scale);
  else drawRoundTree(surface, x, y, scale);
});

function drawPine(surface: Surface, x: number, y: number, s: number): void {
  bar(surface, litc([92, 60, 32], 1), x - 1.2 * s, y - 7 * s, 2.4 * s, 7 * s);
  const tiers = [
    [9, 6, 16, litc([34, 98, 52], 1)],
    [7, 12, 22, litc([46, 120, 64], 1)],
    [5, 17, 27, litc([46, 120, 64], 1)],
  ] as const;
  for (const [half, foot, tip, colour] of tiers)
    area(surface, colour, [x - half * s, y - foot * s], [x, y - tip * s], [x + half * s, y - foot * s]);
  if (CUR.w !== 'snow') return;
  area(surface, 'rgba(255,255,255,.85)', [x - 3 * s, y - 21 * s], [x, y - 27 * s], [x + 3 * s, y - 21 * s]);
}

function drawBush(surface: Surface, x: number, y: number, s: number): void {
  spot(surface, litc([52, 120, 58], 1), x, y - 3 * s, 7 * s, 4.5 * s);
  spot(surface, litc([80, 160, 80], 1), x - 2 * s, y - 5 * s, 3 * s, 2 * s);
}

function drawRoundTree(surface: Surface, x: number, y: number, s: number): void {
  bar(surface, litc([96, 64, 34], 1), x - 1.5 * s, y - 11 * s, 3 * s, 11 * s);
  spot(surface, litc([40, 118, 58], 1), x, y - 16 * s, 9 * s);
  spot(surface, litc([62, 160, 82], 1), x - 3 * s, y - 19 * s, 5.5 * s);
  spot(surface, litc([110, 200, 120], 1, 0.6), x - 4 * s, y - 21 * s, 2.4 * s);
  if (CUR.w === 'snow') spot(surface, 'rgba(255,255,255,.8)', x - s, y - 23 * s, 6 * s, 2.5 * s);
}
