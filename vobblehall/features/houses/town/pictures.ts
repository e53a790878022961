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

/** Ten cells lie on two plots, and leave a little ground around them. */
const SCALE = 0.195;
/** Above the walls, in cells' pixels: the highest roof. */
const ROOF = 130;
/** Pixels of a kept picture for each world pixel. From nearer, few houses are seen, and painted sharper. */
const SHARPNESS = 1.5;
/** So many houses have kept pictures. */
const MOST = TOUCH ? 120 : 400;

type Box = Record<'left' | 'top' | 'width' | 'height', number>;

export interface SeenHouse extends HouseDesign {
  skin?: string;
}

let pictures = new Map<SeenHouse, Partial<Record<Look, HTMLCanvasElement>>>();

/** Gardens are planted with the city's pictures, which may come later. */
export function install() {
  pictureArrived.after('houses in town', (page) => isPlantedFrom(page) && forget());
}

function forget() {
  pictures = new Map();
}

/** Draws a house from outside, around the middle of its four plots. */
export function drawHouse(surface: Surface, house: SeenHouse, x: number, y: number) {
  const above = SCALE * (STOREY * storeysOf(house).length + ROOF);
  const box = { left: -TW, top: -TH - above, width: 2 * TW, height: 2 * TH + above };
  // Its picture doesn't show it, as lamps are lit one by one there.
  onLot(surface, x, y, () => drawGlow(surface, { ...house, rooms: lkInside(house) }));
  drawCached(surface, house, box, x, y, (onto, sx, sy) =>
    drawLooks(onto, CUR.night, (look) => {
      if (!house.skin && onto.getTransform().d > SHARPNESS) paint(onto, house, look, sx, sy);
      else onto.drawImage(pictureOf(house, look, box), sx + box.left, sy + box.top, box.width, box.height);
    }),
  );
}

/** Painting a house takes many times longer than drawing a picture, which is done anew for every zoom and light. */
function pictureOf(house: SeenHouse, look: Look, { left, top, width, height }: Box) {
  const known = pictures.get(house) ?? {};
  if (known[look]) return known[look];
  const surface = newSurface(Math.ceil(SHARPNESS * width), Math.ceil(SHARPNESS * height));
  surface.scale(SHARPNESS, SHARPNESS);
  paint(surface, house, look, -left, -top);
  if (house.skin) paintIn(house.skin, surface, look);
  if (!SPR.ok) return surface.canvas;
  const [oldest] = pictures.keys();
  if (oldest && pictures.size >= MOST) pictures.delete(oldest);
  pictures.set(house, { ...known, [look]: surface.canvas });
  return surface.canvas;
}

function paint(surface: Surface, house: SeenHouse, look: Look, x: number, y: number) {
  const night = Number(look === 'n');
  const view = { drawItem: drawInTown, lightsGarden: false };
  onLot(surface, x, y, () =>
    inLight({ ...DAYENV, day: 1 - night, night }, () => lkHouse(surface, house, view)),
  );
}

function onLot(surface: Surface, x: number, y: number, draw: () => void) {
  surface.save();
  surface.translate(x, y - 5 * TH * SCALE);
  surface.scale(SCALE, SCALE);
  draw();
  surface.restore();
}
