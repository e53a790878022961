import { LAND, zoneXY } from '../../../../../records/plots.ts';
import { CUR } from '../../../../map/light/light.ts';
import { isPlaza, tileAt } from '../../../../map/plots/grid.ts';
import { hsh } from '../../../../map/plots/hash.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { mBand, mLine, mLP } from '../plot-drawing.ts';

type Land = (surface: Surface, x: number, y: number, sx: number, sy: number) => void;

/** Draws details on empty land, by district. */
const ZSTYLE = new Map<string, Land>([
  ['suburbs', drawLawn],
  ['industrial', drawGrit],
  ['harbor', drawLine],
]);

export function drawDistrictLand(surface: Surface, x: number, y: number, sx: number, sy: number) {
  if (x >= LAND || tileAt(x, y)?.item || isPlaza(x, y) || CUR.w === 'snow') return;
  ZSTYLE.get(zoneXY(x, y))?.(surface, x, y, sx, sy);
}

function drawLawn(surface: Surface, x: number, y: number, sx: number, sy: number) {
  for (const from of [-0.5, -0.1, 0.3])
    mBand(surface, sx, sy, 'rgba(255,255,255,.045)', { isAlongX: true, v: [from, from + 0.2] });
  if (hsh(x, y) < 70)
    mLine(surface, sx, sy, 'rgba(120,96,64,.8)', 1, { isAlongX: true, u: [-0.48, 0.48], v: -0.48 });
}

function drawGrit(surface: Surface, x: number, y: number, sx: number, sy: number) {
  surface.fillStyle = 'rgba(90,88,84,.5)';
  for (let speck = 0; speck < 7; speck++) {
    const u = (hsh(x + speck, y) % 90) / 100 - 0.45;
    const [left, top] = mLP(sx, sy, u, (hsh(y, x + speck) % 90) / 100 - 0.45);
    surface.fillRect(left, top, 1.4, 0.8);
  }
}

/** Marks some old storage areas with a yellow line. */
function drawLine(surface: Surface, x: number, y: number, sx: number, sy: number) {
  if (x < 62 && hsh(x, y) < 160)
    mLine(surface, sx, sy, 'rgba(245,197,66,.6)', 1, { isAlongX: true, u: [-0.3, 0.3], v: 0.2 });
}
