import { isQuay, LAND, QUAY } from '../../../../../records/plots.ts';
import { coverWithSnow } from '../../../../map/ground/ground-tiles.ts';
import { mkTex } from '../../../../map/ground/textures.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { diamond } from '../../../../map/shapes/plot-shape.ts';
import { mBand, mLine, mLP } from '../plot-drawing.ts';

/** The columns where the quay and the piers end. */
export const EDGE = LAND + 2.3;
const REACH = LAND + 5.72;
/** The rows of the piers, and half their width in plots. */
export const PIERS = [36, 39, 42] as const;
const HALF = 0.15;

const WOOD = '#b98d58';
const JOINTS = 'rgba(70,44,20,.35)';

export function drawHarbour(surface: Surface, x: number, y: number, sx: number, sy: number) {
  if (isQuay(x, y)) drawQuayside(surface, x, y, sx, sy);
  const isPier = PIERS.some((row) => row === y);
  if (isPier && x + 0.5 > EDGE && x - 0.5 < REACH) drawPier(surface, x, sx, sy);
  diamond(surface, sx, sy, 1.002);
}

function drawQuayside(surface: Surface, x: number, y: number, sx: number, sy: number) {
  const end = Math.min(0.502, EDGE - x);
  // The sea of neighbouring blocks overlaps this one a little.
  const u = [y % 8 === 0 ? -0.56 : -0.502, y % 8 === 7 ? 0.56 : 0.502] as const;
  const band = (colour: string | CanvasPattern, from: number, to: number) =>
    mBand(surface, sx, sy, colour, { isAlongX: false, u, v: [from, to] });
  if (end < 0.5) band('rgba(6,44,66,.4)', end, end + 0.13);
  band(mkTex().pave, -0.502, end);
  coverWithSnow(surface);
  for (const v of [-0.5, 0])
    if (v < end) mLine(surface, sx, sy, 'rgba(84,74,60,.22)', 0.8, { isAlongX: false, v });
  mLine(surface, sx, sy, 'rgba(84,74,60,.22)', 0.8, { isAlongX: true, u: [-0.502, end], v: -0.5 });
  for (const rail of [EDGE - 0.12, EDGE - 0.6])
    if (Math.abs(rail - x) < 0.5 && y > 42)
      mLine(surface, sx, sy, '#6c6a6c', 1.1, { isAlongX: false, v: rail - x });
  if (end < 0.5) {
    band('#8d7f69', end - 0.05, end);
    band('#efe4cd', end - 0.1, end - 0.05);
  }
  for (const [row, side] of [
    [QUAY.from, -1],
    [QUAY.to, 1],
  ] as const)
    if (y === row)
      mBand(surface, sx, sy, '#e4d8bf', {
        isAlongX: true,
        u: [-0.502, end],
        v: side < 0 ? [-0.5, -0.44] : [0.44, 0.5],
      });
}

function drawPier(surface: Surface, x: number, sx: number, sy: number) {
  const u = [Math.max(-0.502, EDGE - x), Math.min(0.502, REACH - x)] as const;
  mBand(surface, sx, sy, 'rgba(6,44,66,.34)', { isAlongX: true, u, v: [HALF, HALF + 0.1] });
  mBand(surface, sx, sy, WOOD, { isAlongX: true, u, v: [-HALF, HALF] });
  surface.strokeStyle = JOINTS;
  surface.lineWidth = 0.6;
  surface.beginPath();
  for (let joint = Math.ceil(u[0] * 10); joint <= u[1] * 10; joint++) {
    surface.moveTo(...mLP(sx, sy, joint / 10, -HALF));
    surface.lineTo(...mLP(sx, sy, joint / 10, HALF));
  }
  surface.stroke();
  for (const side of [-1, 1]) mLine(surface, sx, sy, '#7c5a34', 1.1, { isAlongX: true, u, v: HALF * side });
  surface.fillStyle = '#5f4227';
  for (const post of [-0.3, 0.2])
    if (post > u[0] && post < u[1])
      for (const side of [-1, 1]) {
        const [left, top] = mLP(sx, sy, post, (HALF + 0.02) * side);
        surface.fillRect(left - 0.9, top - 2, 1.8, 2.6);
      }
}

/** Whether a place is between the piers, where the water is calm. */
export function isBasin(x: number, y: number) {
  return x < REACH && y >= QUAY.from && y <= QUAY.to;
}
