import { type HouseDesign, storeysOf } from '../../../../records/houses/house-design.ts';
import { LS } from '../../../../records/worlds/lakes/layout.ts';
import { composePicture, lightStep, recordPicture } from '../../../map/pictures/cached-sprites.ts';
import { TH } from '../../../map/plots/grid.ts';
import { newSurface, type Surface } from '../../../map/shapes/paint.ts';
import { TOUCH } from '../../../map/view/touch.ts';
import { STOREY } from '../../houses/drawing/grid.ts';
import { lkHouse } from '../../houses/drawing/house.ts';
import { TALLEST_TREE } from './woods.ts';

/** The distance from the middle of a lot to the crown of a tree at its edge, in world pixels. */
const HALF_WIDTH = 370;
/** Above this scale, a picture would be larger than the screen. */
const MAX_SCALE = 3;
/** Pixels after which the oldest pictures are evicted. */
const MAX_PIXELS = TOUCH ? 8_000_000 : 16_000_000;

interface Picture {
  canvas: HTMLCanvasElement;
  scale: number;
  light: number;
  storey: number | undefined;
}

/** The latest come last. */
const pictures = new Map<HouseDesign, Picture>();

/** Call this when the picture of furniture or a plant has changed. */
export function clearHousePictures() {
  pictures.clear();
}

/**
 * Draws a house, from outside or with an open storey. (x, y) is the farthest corner of its lot. The picture is cached,
 * as several chunks of the map show it.
 */
export function drawHouse(
  surface: Surface,
  design: HouseDesign,
  storey: number | undefined,
  x: number,
  y: number,
) {
  const { d: scale, e, f } = surface.getTransform();
  surface.save();
  if (scale > MAX_SCALE) {
    surface.translate(x, y);
    lkHouse(surface, design, { open: storey });
  } else {
    const above = STOREY * storeysOf(design).length + TALLEST_TREE;
    const { canvas } = composePicture(() => pictureOf(design, storey, scale, above));
    surface.resetTransform();
    const left = Math.round(scale * x + e) - Math.round(scale * HALF_WIDTH);
    const top = Math.round(scale * y + f) - Math.round(scale * above);
    recordPicture(canvas, left, top);
    surface.drawImage(canvas, left, top);
  }
  surface.restore();
}

function pictureOf(design: HouseDesign, storey: number | undefined, scale: number, above: number) {
  const cached = pictures.get(design);
  const light = lightStep();
  if (cached?.scale === scale && cached.light === light && cached.storey === storey) return cached;
  const surface = newSurface(Math.ceil(2 * scale * HALF_WIDTH), Math.ceil(scale * (above + LS * TH + 30)));
  surface.setTransform(scale, 0, 0, scale, Math.round(scale * HALF_WIDTH), Math.round(scale * above));
  lkHouse(surface, design, { open: storey });
  const picture = { canvas: surface.canvas, scale, light, storey };
  pictures.delete(design);
  pictures.set(design, picture);
  let pixels = 0;
  for (const [older, { canvas }] of [...pictures].reverse()) {
    pixels += canvas.width * canvas.height;
    if (pixels > MAX_PIXELS) pictures.delete(older);
  }
  return picture;
}
