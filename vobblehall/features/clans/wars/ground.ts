/** The ground of the districts, cached by size and light. */

import { grassTile } from '../../../map/ground/grass.ts';
import { landTexture } from '../../../map/ground/ground-tiles.ts';
import { drawLampLight } from '../../../map/ground/street-lamps.ts';
import { drawStreet } from '../../../map/ground/streets.ts';
import { mkTex } from '../../../map/ground/textures.ts';
import { shadeGround } from '../../../map/light/ground-light.ts';
import { CUR } from '../../../map/light/light.ts';
import { lightStep } from '../../../map/pictures/cached-sprites.ts';
import { SPR } from '../../../map/pictures/sprites.ts';
import { TH, TW } from '../../../map/plots/grid.ts';
import { newSurface, type Surface } from '../../../map/shapes/paint.ts';
import { diamond } from '../../../map/shapes/plot-shape.ts';
import { isZooming } from '../../../map/view/zooming.ts';
import { cornerAt, GRID, isStreet } from './layout.ts';

/** The highest resolution in device pixels per world pixel. Above it, the picture is enlarged. */
const MAX_RESOLUTION = 2.5;
/** World pixels around the picture. */
const MARGIN = 2;

let cached: { key: string; scale: number; picture: HTMLCanvasElement } | undefined;

/** Draws the streets and the land between them. The surface has to be scaled to world pixels. */
export function drawGround(surface: Surface) {
  const arrived = Boolean(SPR.ok && SPR.D[SPR.m.get('rd_EW')?.p ?? -1]);
  const resolution = Math.min(MAX_RESOLUTION, surface.getTransform().a);
  const key = [lightStep(), CUR.w, arrived].join();
  if (cached?.key !== key || (cached.scale !== resolution && !isZooming()))
    cached = { key, scale: resolution, picture: paint(resolution) };
  const { picture, scale } = cached;
  const [width, height] = [picture.width / scale, picture.height / scale];
  surface.drawImage(picture, (-GRID * TW) / 2 - MARGIN, -MARGIN, width, height);
}

function paint(scale: number) {
  const surface = newSurface(
    Math.ceil((GRID * TW + 2 * MARGIN) * scale),
    Math.ceil((GRID * TH + 2 * MARGIN) * scale),
  );
  surface.setTransform(scale, 0, 0, scale, ((GRID * TW) / 2 + MARGIN) * scale, MARGIN * scale);
  for (let x = 0; x < GRID; x++) for (let y = 0; y < GRID; y++) drawPlot(surface, x, y);
  surface.globalCompositeOperation = 'source-atop';
  surface.beginPath();
  surface.rect((-GRID * TW) / 2 - MARGIN, -MARGIN, GRID * TW + 2 * MARGIN, GRID * TH + 2 * MARGIN);
  shadeGround(surface);
  if (CUR.night > 0.25)
    for (const [x, y, ...lamp] of lamps) drawLampLight(surface, ...lamp, ...cornerAt(x, y));
  return surface.canvas;
}

function drawPlot(surface: Surface, x: number, y: number) {
  const [sx, sy] = cornerAt(x + 0.5, y + 0.5);
  diamond(surface, sx, sy, 1.01);
  if (isStreet(x, y)) {
    const isStreetAt = (nextX: number, nextY: number) =>
      Math.min(nextX, nextY) >= 0 && Math.max(nextX, nextY) < GRID && isStreet(nextX, nextY);
    drawStreet(surface, x, y, sx, sy, isStreetAt);
    return;
  }
  const isMiddle = [x, y].every((coordinate) => coordinate > 4 && coordinate < 12);
  surface.fillStyle = isMiddle && CUR.w !== 'snow' ? mkTex().pave : landTexture();
  surface.fill();
  // These positions are far from the city's streets, so no kerb throws a shadow on the grass.
  if (!isMiddle)
    grassTile(surface, 8 * Math.floor(x / 4) + (x % 4) + 1, 8 * Math.floor(y / 4) + (y % 4) + 1, sx, sy);
}

/** A lamp on each side of a block: its position, and a plot of the city with the same lamp. */
export const lamps = Array.from({ length: GRID * GRID }, (_, index) => [
  index % GRID,
  Math.floor(index / GRID),
])
  .filter(([x = 0, y = 0]) => (x % 4 === 0 && y % 4 === 2) || (y % 4 === 0 && x % 4 === 2))
  .map(([x = 0, y = 0]): readonly [x: number, y: number, cityX: number, cityY: number] => {
    const side = (x + y) % 8 > 3 ? 1 : 4;
    return x % 4 ? [x + 0.5, y + 0.5, side, 7] : [x + 0.5, y + 0.5, 7, side];
  });
