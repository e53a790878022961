import type { HouseDesign } from '../../../../records/houses/house-design.ts';
import { h4Rot, townHouseOn } from '../../../../records/houses/town-houses.ts';
import { drawTile, quartersOnScreen, v5Body, v5DrawTile } from '../../../map/buildings/buildings.ts';
import { TH } from '../../../map/plots/grid.ts';
import { sameDesign } from '../../../map/plots/same-design.ts';
import type { DrawnHouse } from './pictures.ts';
import * as pictures from './pictures.ts';

/**
 * Draws houses that players have designed on the map. They are repainted for each rotation, unlike other large
 * buildings.
 */
export function install() {
  pictures.install();
  drawTile.wrap('houses in town', (inner) => (surface, tile, sx, sy) => {
    const house = townHouseOn(tile);
    if (!house) return inner(surface, tile, sx, sy);
    const design: object = sideOf(sameDesign(house), quartersOnScreen(tile), tile.skin ?? '');
    v5DrawTile(surface, { ...tile, design }, sx, sy - TH / 2);
  });
  v5Body.wrap('houses in town', (inner) => (surface, tile, sx, sy) => {
    const house: DrawnHouse | null = townHouseOn(tile);
    if (!house) return inner(surface, tile, sx, sy);
    // The card of a plot shows the front of its house.
    const side = house.skin === undefined ? sideOf(sameDesign(house), 0, tile.skin ?? '') : house;
    pictures.drawHouse(surface, side, sx, sy);
  });
}

/** One object for each side and skin of a house, as the cache of pictures goes by identity. */
const sides = new WeakMap<HouseDesign, Map<string, DrawnHouse>>();

export function sideOf(house: HouseDesign, quarters: number, skin: string) {
  const cached = sides.get(house) ?? new Map<string, DrawnHouse>();
  sides.set(house, cached);
  const key = quarters + skin;
  // Houses face +y at first, then +x, like other buildings.
  const side = cached.get(key) ?? { ...h4Rot(house, -quarters), skin };
  cached.set(key, side);
  return side;
}
