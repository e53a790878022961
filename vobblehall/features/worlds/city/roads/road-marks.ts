import { isCanal, isRoad } from '../../../../../records/plots.ts';
import { groundTile } from '../../../../map/ground/ground-tiles.ts';
import { roadDetail } from '../../../../map/ground/road-wear.ts';
import { hsh } from '../../../../map/plots/hash.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { mLine } from '../plot-drawing.ts';

/** The distance of the edge lines from the middle of a street, in plots. */
const EDGE = 0.315;

/** Draws edge lines, manholes and wear on the streets. */
export function install() {
  groundTile.after('road marks', (surface, x, y, sx, sy) => {
    if (!isRoad(x, y) || isCanal(x, y)) return;
    v4Road(surface, x, y, sx, sy);
    roadDetail(surface, x, y, sx, sy);
  });
}

function v4Road(surface: Surface, x: number, y: number, sx: number, sy: number) {
  const isAlongX = x % 8 !== 7;
  if (!isAlongX && y % 8 === 7) return;
  for (const v of [-EDGE, EDGE]) mLine(surface, sx, sy, 'rgba(245,245,245,.4)', 0.7, { isAlongX, v });
  const h = hsh(x, y);
  if (h % 13) return;
  surface.beginPath();
  surface.ellipse(sx + (h % 9) - 4, sy + (h % 5) - 2, 3, 1.5, 0, 0, 2 * Math.PI);
  surface.fillStyle = '#28282c';
  surface.fill();
  surface.strokeStyle = '#5a5a60';
  surface.lineWidth = 0.6;
  surface.stroke();
}
