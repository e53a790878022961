import { SIDE } from '../../../../../records/houses/house-design.ts';
import { face } from '../../../../map/buildings/custom-house/house-cells.ts';
import { line, type Surface } from '../../../../map/shapes/paint.ts';
import { at } from '../../drawing/grid.ts';
import { allCells } from '../../drawing/rooms.ts';

const GRASS = ['#6dbf47', '#66b842'] as const;
const PATH = '#e6dac2';
/** The width of the path around the lot, in cells. */
const BORDER = 0.16;

export function drawLot(surface: Surface) {
  const [near, far] = [-BORDER, SIDE + BORDER];
  face(surface, PATH, at(near, near), at(far, near), at(far, far), at(near, far));
  for (const [x, y] of allCells())
    face(surface, GRASS[(x + y) % 2 ? 0 : 1], at(x, y), at(x + 1, y), at(x + 1, y + 1), at(x, y + 1));
  for (let step = 1; step < SIDE; step++) {
    line(surface, 'rgba(255,255,255,.28)', 1, at(step, 0), at(step, SIDE));
    line(surface, 'rgba(255,255,255,.28)', 1, at(0, step), at(SIDE, step));
  }
}
