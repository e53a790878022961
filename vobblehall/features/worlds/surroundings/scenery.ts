import { litc } from '../../../map/light/colours.ts';
import { spr } from '../../../map/pictures/sprite-drawing.ts';
import { type Surface, spot } from '../../../map/shapes/paint.ts';
import { scatter } from './chance.ts';

const TREES = ['t_round', 'tree', 't_pine', 't_round'] as const;

export function drawTrees(surface: Surface, x: number, y: number, h: number, count: number) {
  // Larger groups need more space.
  const spacing = Math.max(1, count / 3);
  const trees = Array.from({ length: count }, (_, index) => ({
    left: x + spacing * ((scatter(h, index) % 50) - 25),
    top: y + spacing * ((scatter(index, h) % 26) - 13),
    size: Math.round(12 * (0.75 + (scatter(index, index + h) % 40) / 100)) / 12,
    code: TREES[(h + index) % 4] as string,
  }));
  for (const { left, top, size, code } of trees.sort((one, other) => one.top - other.top)) {
    spot(surface, 'rgba(0,24,10,.16)', left + 5, top + 1, 10 * size, 3.6 * size);
    if (spr(surface, code, left, top, size)) continue;
    spot(surface, litc([47, 107, 58], 1), left, top - 14, 9);
  }
}

export function drawBush(surface: Surface, x: number, y: number) {
  if (spr(surface, 't_bush', x, y, 0.9)) return;
  spot(surface, litc([59, 122, 66], 1), x, y - 5, 7);
}
