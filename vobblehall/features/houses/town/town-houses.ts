import { type HouseDesign, storeysOf } from '../../../../records/lakes/house-design.ts';
import { h4Rot, townHouseOn } from '../../../../records/town-houses.ts';
import { drawTile, quartersSeen, v5Body, v5DrawTile } from '../../../map/buildings/buildings.ts';
import { CUR, inLight } from '../../../map/light/light.ts';
import { drawFitted } from '../../../map/pictures/fitted-pictures.ts';
import { TH, TW } from '../../../map/plots/grid.ts';
import { sameDesign } from '../../../map/plots/same-design.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { STOREY } from '../drawing/grid.ts';
import { lkHouse } from '../drawing/house.ts';
import { drawInTown } from './garden.ts';

/** Ten cells lie on two plots, and leave a little ground around them. */
const SCALE = 0.195;
/** Above the walls, in cells' pixels: the highest roof. */
const ROOF = 130;

/** Houses that players have drawn wall by wall stand in town like other large buildings, but are turned by drawing them anew. */
export function install() {
  drawTile.wrap('houses in town', (inner) => (surface, tile, sx, sy) => {
    const house = townHouseOn(tile);
    if (!house) return inner(surface, tile, sx, sy);
    const design: object = turned(sameDesign(house), quartersSeen(tile));
    v5DrawTile(surface, { ...tile, design }, sx, sy - TH / 2);
  });
  v5Body.wrap('houses in town', (inner) => (surface, tile, sx, sy) => {
    const house = townHouseOn(tile);
    if (house) drawHouse(surface, house, sx, sy);
    else inner(surface, tile, sx, sy);
  });
}

/** Each side of a house, always as one and the same record, by which its picture is kept. */
const sides = new WeakMap<HouseDesign, HouseDesign[]>();

function turned(house: HouseDesign, quarters: number) {
  const known = sides.get(house) ?? [];
  sides.set(house, known);
  // Its front looks towards y at first, then towards x, as with other buildings.
  const side = known[quarters] ?? h4Rot(house, -quarters);
  known[quarters] = side;
  return side;
}

/** Around the middle of its four plots. */
function drawHouse(surface: Surface, house: HouseDesign, x: number, y: number) {
  const above = SCALE * (STOREY * storeysOf(house).length + ROOF);
  const box = { left: -TW, top: -TH - above, width: 2 * TW, height: 2 * TH + above };
  drawFitted(surface, house, box, x, y, (onto, sx, sy) => {
    onto.save();
    onto.translate(sx, sy - 5 * TH * SCALE);
    onto.scale(SCALE, SCALE);
    // Snow lies on it as on the city's other pictures.
    inLight({ ...CUR, w: 'clear' }, () => lkHouse(onto, house, undefined, false, drawInTown));
    onto.restore();
  });
}
