import { blockOf, DT, isRoad } from '../../../records/plots.ts';
import { slot } from '../../core/slot.ts';
import { grassTile } from './grass.ts';
import { isPlaza, tileAt } from './grid.ts';
import { cCol } from './identity.ts';
import { CUR } from './light.ts';
import { diamond } from './plot-shape.ts';
import { ZEZO } from './state.ts';
import { drawStreet, myRoad } from './streets.ts';
import { mkTex } from './textures.ts';

type Surface = CanvasRenderingContext2D;

/**
 * Draws the ground of a plot around (sx, sy) in the light of the moment. The plot's diamond is left as the
 * path, for whoever fills it once more.
 */
export const groundTile = slot((surface: Surface, x: number, y: number, sx: number, sy: number) => {
  diamond(surface, sx, sy, 1.002);
  const isStreet = isRoad(x, y) || myRoad(x, y);
  if (isStreet) {
    drawStreet(surface, x, y, sx, sy);
  } else {
    const isPaved = isPavedPlot(x, y);
    fill(surface, isPaved ? mkTex().pave : mkTex().grass);
    if (!isPaved) grassTile(surface, x, y, sx, sy);
  }
  diamond(surface, sx, sy, 1.002);
  drawWeather(surface, isStreet);
  const district = ZEZO.dist[blockOf(x, y)];
  if (district && !isStreet) fill(surface, cCol(district.tag, 50, 0.07));
  shadeGround(surface);
  if (isStreet) return;
  surface.strokeStyle = blockOf(x, y) === DT ? 'rgba(70,50,20,.16)' : 'rgba(24,70,14,.1)';
  surface.lineWidth = 0.8;
  surface.stroke();
});

/** Lays night, dull weather and dusk over the current path. */
export function shadeGround(surface: Surface) {
  const { night, gray, dusk } = CUR;
  const dark = night * 0.66 + gray * 0.12;
  if (dark > 0.01) fill(surface, `rgba(6,10,32,${dark.toFixed(3)})`);
  if (dusk > 0.02) fill(surface, `rgba(255,120,60,${(dusk * 0.12).toFixed(3)})`);
}

function drawWeather(surface: Surface, isStreet: boolean) {
  if (CUR.w === 'snow') fill(surface, isStreet ? 'rgba(235,240,250,.3)' : 'rgba(242,247,255,.87)');
  if (isStreet && (CUR.w === 'rain' || CUR.w === 'storm')) fill(surface, 'rgba(120,150,200,.12)');
}

/** Squares, the plots of the trade centre, and Downtown's walks and building plots. */
function isPavedPlot(x: number, y: number) {
  const tile = tileAt(x, y);
  if (tile?.item === 'tradecenter' || tile?.item === 'tc_part' || isPlaza(x, y)) return true;
  return blockOf(x, y) === DT && (tile !== null || x % 8 === 3 || y % 8 === 3);
}

function fill(surface: Surface, colour: string | CanvasPattern) {
  surface.fillStyle = colour;
  surface.fill();
}
