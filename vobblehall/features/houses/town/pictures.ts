import { type HouseDesign, storeysOf } from '../../../../records/houses/house-design.ts';
import { CUR, DAYENV, inLight } from '../../../map/light/light.ts';
import { drawCached } from '../../../map/pictures/cached-sprites.ts';
import { paintIn } from '../../../map/pictures/skins.ts';
import { drawLooks } from '../../../map/pictures/sprite-drawing.ts';
import { type Look, pictureArrived, SPR } from '../../../map/pictures/sprites.ts';
import { TH, TW } from '../../../map/plots/grid.ts';
import { newSurface, type Surface } from '../../../map/shapes/paint.ts';
import { TOUCH } from '../../../map/view/touch.ts';
import { STOREY } from '../drawing/grid.ts';
import { lkHouse } from '../drawing/house.ts';
import { drawGlow } from '../drawing/lamplight.ts';
import { lkInside } from '../drawing/rooms.ts';
import { drawInTown, isPlantedFrom } from './garden.ts';

/** Fits the ten cells of a lot onto two plots, with a small margin. */
const SCALE = 0.195;
/** The height of the highest roof above the walls, in pixels of the lot. */
const ROOF = 130;
/** Pixels of a cached picture per world pixel. Above this scale, the few visible houses are painted directly. */
const SHARPNESS = 1.5;
/** The number of houses with cached pictures. */
const MAX_PICTURES = TOUCH ? 120 : 400;

type Box = Record<'left' | 'top' | 'width' | 'height', number>;

export interface DrawnHouse extends HouseDesign {
  skin?: string;
}

let pictures = new Map<DrawnHouse, Partial<Record<Look, HTMLCanvasElement>>>();

/** Clears the cache when pictures arrive that gardens use. */
export function install() {
  pictureArrived.after('houses in town', (page) => isPlantedFrom(page) && clearPictures());
}

function clearPictures() {
  pictures = new Map();
}

/** Draws a house from outside, around the middle of its four plots. */
export function drawHouse(surface: Surface, house: DrawnHouse, x: number, y: number) {
  const above = SCALE * (STOREY * storeysOf(house).length + ROOF);
  const box = { left: -TW, top: -TH - above, width: 2 * TW, height: 2 * TH + above };
  // Left out of the cached picture, whose lamps go on one by one at dusk.
  drawOnLot(surface, x, y, () => drawGlow(surface, { ...house, rooms: lkInside(house) }));
  drawCached(surface, house, box, x, y, (onto, sx, sy) =>
    drawLooks(onto, CUR.night, (look) => {
      if (!house.skin && onto.getTransform().d > SHARPNESS) paint(onto, house, look, sx, sy);
      else onto.drawImage(pictureOf(house, look, box), sx + box.left, sy + box.top, box.width, box.height);
    }),
  );
}

/** Returns a cached picture, as painting a house takes much longer than scaling its picture for each zoom and light. */
function pictureOf(house: DrawnHouse, look: Look, { left, top, width, height }: Box) {
  const cached = pictures.get(house) ?? {};
  if (cached[look]) return cached[look];
  const surface = newSurface(Math.ceil(SHARPNESS * width), Math.ceil(SHARPNESS * height));
  surface.scale(SHARPNESS, SHARPNESS);
  paint(surface, house, look, -left, -top);
  if (house.skin) paintIn(house.skin, surface, look);
  if (!SPR.ok) return surface.canvas;
  const [oldest] = pictures.keys();
  if (oldest && pictures.size >= MAX_PICTURES) pictures.delete(oldest);
  pictures.set(house, { ...cached, [look]: surface.canvas });
  return surface.canvas;
}

function paint(surface: Surface, house: DrawnHouse, look: Look, x: number, y: number) {
  const night = Number(look === 'n');
  const view = { drawItem: drawInTown, lightsGarden: false };
  drawOnLot(surface, x, y, () =>
    inLight({ ...DAYENV, day: 1 - night, night }, () => lkHouse(surface, house, view)),
  );
}

function drawOnLot(surface: Surface, x: number, y: number, draw: () => void) {
  surface.save();
  surface.translate(x, y - 5 * TH * SCALE);
  surface.scale(SCALE, SCALE);
  draw();
  surface.restore();
}
