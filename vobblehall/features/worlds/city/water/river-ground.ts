import { RIVER_Y } from '../../../../../records/plots.ts';
import { drawStreet, roadLink } from '../../../../map/ground/streets.ts';
import { withSky } from '../../../../map/light/evening.ts';
import { shadeGround } from '../../../../map/light/ground-light.ts';
import { CUR } from '../../../../map/light/light.ts';
import { TW } from '../../../../map/plots/grid.ts';
import { hsh } from '../../../../map/plots/hash.ts';
import type { Point, Surface } from '../../../../map/shapes/paint.ts';
import { diamond } from '../../../../map/shapes/plot-shape.ts';
import { mBand, mLine, mLP } from '../plot-drawing.ts';
import { riverAt } from './river-course.ts';

/** Half the river's width, in plots. */
export const HALF_RIVER_WIDTH = 0.34;

/** Draws the river between its quays. The stripes don't overlap, as their ends would shine through. */
export function drawCanal(surface: Surface, x: number, y: number, sx: number, sy: number) {
  const band = (colour: string | CanvasGradient, from: number, to: number) =>
    mBand(surface, sx, sy, colour, { isAlongX: true, v: [from, to] });
  band('#d3c8b0', -0.502, -HALF_RIVER_WIDTH);
  band('#d3c8b0', HALF_RIVER_WIDTH - 0.01, 0.502);
  band(waterAcross(surface, sx, sy), -HALF_RIVER_WIDTH, HALF_RIVER_WIDTH);
  band('rgba(20,30,40,.5)', -HALF_RIVER_WIDTH, -0.295);
  band('rgba(255,255,255,.12)', 0.295, HALF_RIVER_WIDTH);
  const h = hsh(x, y);
  for (let ripple = 0; ripple < 3; ripple++) {
    const u = ((h >> (3 * ripple)) % 9) / 10 - 0.4;
    const v = ((h >> (2 * ripple + 1)) % 5) / 10 - 0.2;
    mLine(surface, sx, sy, 'rgba(255,255,255,.22)', 0.8, { isAlongX: true, u: [u, u + 0.14], v });
  }
  for (const side of [-1, 1]) {
    mLine(surface, sx, sy, '#8d8271', 1.2, { isAlongX: true, v: 0.35 * side });
    mLine(surface, sx, sy, 'rgba(240,234,220,.9)', 0.9, { isAlongX: true, v: 0.38 * side });
    for (const u of [-0.25, 0.25])
      mLine(surface, sx, sy, 'rgba(120,100,74,.22)', 0.6, {
        isAlongX: false,
        u: [0.39 * side, 0.5 * side],
        v: u,
      });
  }
}

function waterAcross(surface: Surface, sx: number, sy: number) {
  // Perpendicular to the quays on the screen.
  const reach = (HALF_RIVER_WIDTH * TW) / 5;
  const water = surface.createLinearGradient(sx + reach, sy - 2 * reach, sx - reach, sy + 2 * reach);
  water.addColorStop(0, withSky('#1d6f97', '#3f74c8', '#2cc0f4'));
  water.addColorStop(0.25, withSky('#2a93bd', '#5b93e4', '#54e4ff'));
  water.addColorStop(0.75, withSky('#2f9fc6', '#a8b8f0', '#6cecff'));
  water.addColorStop(1, withSky('#237fa8', '#4a7cd0', '#38ccfc'));
  return water;
}

/** Draws a bridge. Its street has no connection along the river. */
export function drawBridge(surface: Surface, x: number, y: number, sx: number, sy: number) {
  diamond(surface, sx, sy, 1.002);
  drawStreet(surface, x, y, sx, sy, (column, row) => row !== RIVER_Y && roadLink(column, row));
  surface.lineCap = 'butt';
  for (const side of [-0.47, 0.47])
    for (const [colour, width, raised] of [
      ['#96897a', 3.2, 1.2],
      ['#e6dcc8', 1.6, 2.6],
    ] as const)
      mLine(surface, sx, sy - raised, colour, width, { isAlongX: false, u: [-0.36, 0.36], v: side });
}

/** The columns where the bends begin, under the highway, and where they are out of sight. */
const BENDS_FROM = -2.5;
const BENDS_TO = -170;
const STEP = 0.8;

/** The outlines of the banks, the sand and the water, by half their width. */
const bands = new Map<number, Point[]>();

function traceBends(half: number) {
  const edge = (x: number, side: number) => {
    const slope = riverAt(x - 0.5) - riverAt(x + 0.5);
    return mLP(0, 0, x, riverAt(x) + side * half * Math.hypot(1, slope));
  };
  const columns = Array.from(
    { length: (BENDS_FROM - BENDS_TO) / STEP },
    (_, step) => BENDS_FROM - STEP * step,
  );
  return [...columns.map((x) => edge(x, -1)), ...columns.toReversed().map((x) => edge(x, 1))];
}

/** Draws the river west of the city, until it is out of sight. */
export function drawUpstream(surface: Surface) {
  const band = (half: number) => {
    const points = bands.get(half) ?? traceBends(half);
    bands.set(half, points);
    surface.beginPath();
    for (const [x, y] of points) surface.lineTo(x, y);
    surface.closePath();
  };
  const isSnowy = CUR.w === 'snow';
  for (const [colour, half] of [
    [isSnowy ? '#e4eaf3' : '#a9b56a', 0.72],
    [isSnowy ? '#cfd6e0' : '#cdbd8a', 0.56],
    [withSky('#237fa8', '#4a7cd0', '#38ccfc'), 0.46],
    [withSky('#2f9fc6', '#a8b8f0', '#6cecff'), 0.32],
  ] as const) {
    band(half);
    surface.fillStyle = colour;
    surface.fill();
  }
  band(0.72);
  shadeGround(surface);
  drawMouth(surface);
}

function drawMouth(surface: Surface) {
  const [sx, sy] = mLP(0, 0, 0, RIVER_Y);
  const band = (colour: string | CanvasGradient, half: number) =>
    mBand(surface, sx, sy, colour, { isAlongX: true, u: [BENDS_FROM, -0.49], v: [-half, half] });
  band('#a9b56a', 0.44);
  band('#cdbd8a', 0.36);
  band(waterAcross(surface, sx, sy), HALF_RIVER_WIDTH);
  surface.beginPath();
  for (const [x, y] of [
    [BENDS_FROM, -0.44],
    [-0.49, -0.44],
    [-0.49, 0.44],
    [BENDS_FROM, 0.44],
  ] as const)
    surface.lineTo(...mLP(sx, sy, x, y));
  shadeGround(surface);
}
