import { isCanal, LAND, RIVER_Y } from '../../../../../records/plots.ts';
import { drawTile } from '../../../../map/buildings/buildings.ts';
import { sizeOf } from '../../../../map/buildings/large-buildings.ts';
import { ON_THE_GROUND } from '../../../../map/frame/layers.ts';
import { CUR } from '../../../../map/light/light.ts';
import { timePainting } from '../../../../map/pictures/painting-time.ts';
import { TH, TW, tileAt } from '../../../../map/plots/grid.ts';
import { hsh } from '../../../../map/plots/hash.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { ZEZO } from '../../../../map/state.ts';
import { GR, GT, grM, RD } from '../../../../map/view/projection.ts';
import { isVisible, type RotatedPlot, type View } from '../../../../map/view/view.ts';
import { mLP } from '../plot-drawing.ts';
import { HALF_RIVER_WIDTH } from './river-ground.ts';

/** In milliseconds: how long the map has to be still, how long the reflection fades in, and when it is repainted. */
const STILL_MS = 260;
const FADE_IN_MS = 400;
const MAX_AGE_MS = 1200;
const MIN_ZOOM = 0.55;

const RIVER = Array.from({ length: LAND }, (_, x) => x).filter((x) => isCanal(x, RIVER_Y));

let lastView = { view: '', since: 0 };
let mirror: { surface: Surface; view: string; at: number } | undefined;

/** Reflects the houses on the far bank while the map is still, and draws glints and lamps on the water. */
export function install() {
  ON_THE_GROUND.riverRefl.after('mirror', (surface, view) => {
    if (ZEZO.lq) return;
    const water = RIVER.map(rotatedPlot).filter(([, , , , sx, sy]) => isVisible(view, sx, sy));
    if (!water.length) return;
    if (view.zoom >= MIN_ZOOM) showMirror(surface, view, water);
    drawLights(surface, view, water);
  });
}

function rotatedPlot(x: number): RotatedPlot {
  const [sx, sy] = [((x - RIVER_Y) * TW) / 2, ((x + RIVER_Y) * TH) / 2];
  return [x, RIVER_Y, sx, sy, ...GT(sx, sy)];
}

function showMirror(surface: Surface, { plots, seconds }: View, water: RotatedPlot[]) {
  const now = performance.now();
  const { width, height } = surface.canvas;
  const view = [String(surface.getTransform()), GR.r, width, height].join();
  if (view !== lastView.view) lastView = { view, since: now };
  const still = now - lastView.since - STILL_MS;
  if (still < 0) return;
  if (mirror?.view !== view || now - mirror.at > MAX_AGE_MS) {
    const onto = mirror?.surface ?? (document.createElement('canvas').getContext('2d') as Surface);
    Object.assign(onto.canvas, { width, height });
    timePainting(() => paintMirror(onto, surface.getTransform(), farBank(plots), water, seconds));
    mirror = { surface: onto, view, at: now };
  }
  surface.save();
  surface.resetTransform();
  surface.globalAlpha = Math.min(1, still / FADE_IN_MS);
  surface.drawImage(mirror.surface.canvas, 0, 0);
  surface.restore();
}

/** Returns the buildings in the three rows behind the river, which depend on the map's rotation. */
function farBank(plots: readonly RotatedPlot[]) {
  const back = RD(0, 1) > RD(0, 0) ? -1 : 1;
  return plots.filter(([x, y]) => {
    const tile = (y - RIVER_Y) * back > 0 && Math.abs(y - RIVER_Y) < 4 ? tileAt(x, y) : null;
    return tile?.item && tile.item !== 'road' && sizeOf(tile) === 1;
  });
}

/** Undoes the map's rotation, as buildings are always drawn upright. */
function paintMirror(
  surface: Surface,
  ground: DOMMatrix,
  bank: RotatedPlot[],
  water: RotatedPlot[],
  seconds: number,
) {
  surface.setTransform(ground.multiply(new DOMMatrix([...grM(GR.r)]).inverse()));
  GR.up = true;
  try {
    surface.beginPath();
    for (const [, , , , sx, sy] of water) addWater(surface, sx, sy);
    surface.clip();
    surface.globalAlpha = 0.36 * (1 - 0.35 * CUR.night);
    for (const [x, y, , , sx, sy] of bank) {
      const tile = tileAt(x, y);
      surface.save();
      surface.transform(1, 0, 0, -1, 1.1 * Math.sin(1.6 * seconds + x), 2 * sy - 0.2 * TH);
      if (tile) drawTile(surface, tile, sx, sy);
      surface.restore();
    }
  } finally {
    GR.up = false;
  }
}

function addWater(surface: Surface, sx: number, sy: number) {
  const corners = [
    [-0.502, -HALF_RIVER_WIDTH],
    [0.502, -HALF_RIVER_WIDTH],
    [0.502, HALF_RIVER_WIDTH],
    [-0.502, HALF_RIVER_WIDTH],
  ] as const;
  for (const [index, [dx, dy]] of corners.entries())
    surface[index ? 'lineTo' : 'moveTo'](...mLP(sx, sy, dx, dy));
  surface.closePath();
}

function drawLights(surface: Surface, { seconds }: View, water: RotatedPlot[]) {
  surface.globalCompositeOperation = 'lighter';
  for (const [x, , sx, sy] of water) {
    if (CUR.night < 0.5) {
      if (hsh(x, 9) % 3) continue;
      const shine = 0.5 + 0.5 * Math.sin(2.3 * seconds + 1.3 * x);
      surface.fillStyle = `rgba(255,245,215,${0.1 + 0.18 * shine})`;
      surface.beginPath();
      const [left, top] = mLP(sx, sy, (hsh(x, 3) % 20) / 25 - 0.4, (hsh(3, x) % 8) / 20 - 0.2);
      surface.ellipse(left, top, 3 + 4 * shine, 0.8, Math.atan2(TH, TW), 0, 2 * Math.PI);
      surface.fill();
    } else if (x % 4 === 0) {
      const shine = 0.5 + 0.5 * Math.sin(3 * seconds + x);
      surface.fillStyle = `rgba(255,190,110,${0.1 + 0.08 * shine})`;
      surface.fillRect(sx - 1.5, sy - 4, 3, 10);
    }
  }
  surface.globalCompositeOperation = 'source-over';
}
