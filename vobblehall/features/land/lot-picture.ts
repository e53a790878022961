import type { PlotTile } from '../../../records/city.ts';
import { isDesigned } from '../../../records/houses/painted-houses.ts';
import { v5DrawTile } from '../../map/buildings/buildings.ts';
import { sizeOf } from '../../map/buildings/large-buildings.ts';
import { standTile } from '../../map/buildings/standing.ts';
import { DAYENV, inLight } from '../../map/light/light.ts';
import { boxOf } from '../../map/pictures/sprite-drawing.ts';
import { scaleOf } from '../../map/pictures/sprite-sizes.ts';
import { SPR } from '../../map/pictures/sprites.ts';
import { TH, TW } from '../../map/plots/grid.ts';
import { heightOn } from '../../map/shapes/bulk.ts';
import { area, type Surface } from '../../map/shapes/paint.ts';
import type { Plot } from '../../map/state.ts';
import { el } from '../../shared/elements.ts';

/** Pixels per world pixel. */
const SHARPNESS = 3.2;
const EARTH = 6;
const TALLEST_SQUARE = 62;

/** Draws a player's plot with its building, or an empty one. */
export function lotPicture(tile: PlotTile | null) {
  if (tile?.item)
    return drawOnEarth(
      sizeOf(tile),
      heightOf(tile, sizeOf(tile)),
      (surface) => v5DrawTile(surface, tile, 0, 0),
      isDesigned({ code: tile.item }),
    );
  const plot = el('img');
  plot.src = '/vobblehall/pictures/lot-free-day.webp';
  plot.alt = '';
  return plot;
}

export function cityLotPicture({ x, y, item = null }: Plot & Pick<PlotTile, 'item'>) {
  const height = Math.max(TALLEST_SQUARE, heightOf({ item }));
  return drawOnEarth(1, height, (surface) => standTile(surface, x, y, 0, 0));
}

/** Draws something on a block of earth, by day. */
function drawOnEarth(size: number, tall: number, draw: (surface: Surface) => void, isGarden = size === 1) {
  const [halfWidth, halfHeight] = [(size * TW) / 2, (size * TH) / 2];
  const height = Math.max(halfHeight, tall);
  const picture = el('canvas');
  picture.width = SHARPNESS * 2 * (halfWidth + 2);
  picture.height = SHARPNESS * (height + halfHeight + EARTH + 2);
  const surface = picture.getContext('2d') as Surface;
  surface.imageSmoothingQuality = 'high';
  surface.setTransform(SHARPNESS, 0, 0, SHARPNESS, picture.width / 2, SHARPNESS * (height + 1));
  drawEarth(surface, halfWidth, halfHeight, isGarden);
  inLight(DAYENV, () => draw(surface));
  return picture;
}

function heightOf(tile: Pick<PlotTile, 'item' | 'design'>, size = 1) {
  const code = tile.item ?? '';
  const sprite = SPR.m.get(code);
  return sprite ? -boxOf(sprite, code, scaleOf(code)).top : heightOn(tile) + (size * TH) / 2;
}

function drawEarth(surface: Surface, x: number, y: number, isGarden: boolean) {
  area(surface, '#b98a5c', [-x, 0], [0, y], [0, y + EARTH], [-x, EARTH]);
  area(surface, '#8f6743', [x, 0], [0, y], [0, y + EARTH], [x, EARTH]);
  area(surface, '#5fa238', [-x, 0], [0, y], [x, 0], [x, 2], [0, y + 2], [-x, 2]);
  area(surface, '#8ed65a', [-x, 0], [0, -y], [x, 0], [0, y]);
  area(surface, isGarden ? '#74c045' : '#7b7d84', [2 - x, 0], [0, 1 - y], [x - 2, 0], [0, y - 1]);
}
