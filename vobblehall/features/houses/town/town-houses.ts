import type { HouseDesign } from '../../../../records/lakes/house-design.ts';
import { h4Rot, townHouseOn } from '../../../../records/town-houses.ts';
import { drawTile, quartersSeen, v5Body, v5DrawTile } from '../../../map/buildings/buildings.ts';
import { TH } from '../../../map/plots/grid.ts';
import { sameDesign } from '../../../map/plots/same-design.ts';
import * as pictures from './pictures.ts';

/** Houses that players have drawn wall by wall stand in town like other large buildings, but are turned by drawing them anew. */
export function install() {
  pictures.install();
  drawTile.wrap('houses in town', (inner) => (surface, tile, sx, sy) => {
    const house = townHouseOn(tile);
    if (!house) return inner(surface, tile, sx, sy);
    const design: object = turned(sameDesign(house), quartersSeen(tile));
    v5DrawTile(surface, { ...tile, design }, sx, sy - TH / 2);
  });
  v5Body.wrap('houses in town', (inner) => (surface, tile, sx, sy) => {
    const house = townHouseOn(tile);
    if (house) pictures.drawHouse(surface, house, sx, sy);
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
