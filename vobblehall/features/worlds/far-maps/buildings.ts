import { type FarMap, XLOTS, XO, type XSpot } from '../../../../records/worlds/far-maps/layout.ts';
import type { StaticObject } from '../../../map/buildings/static-objects.ts';
import { spr } from '../../../map/pictures/sprite-drawing.ts';
import { box } from '../../../map/shapes/box.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { towerOn } from '../../players/shop/item-row.ts';
import type { Cell } from '../rotatable-grid.ts';
import { objectAt } from './places.ts';
import { xOwn } from './state.ts';

/** The height of names above the middle of a building, in world pixels. */
const HEIGHTS = new Map([
  ['chalet', 96],
  ['lodge', 94],
  ['mhotel', 116],
  ['skilift', 58],
  ['loft', 128],
  ['club', 108],
  ['marina', 52],
  ['arena', 92],
  ['ntower_skyscraper', 276],
  ['ntower_diamondspire', 212],
  ['ntower_whaletower', 200],
  ['ntower_penthouse', 236],
]);

function pictureOn(slot: number, code: string) {
  return code === 'ntower' ? towerOn(slot) : code;
}

export function heightOn(slot: number, code: string) {
  return HEIGHTS.get(pictureOn(slot, code)) ?? 100;
}

export function middleOf({ u0, v0, du, dv }: XSpot): Cell {
  return [u0 + (du - 1) / 2, v0 + (dv - 1) / 2];
}

/** The plot to select for a lot or a spot. */
export function plotOf(spot: XSpot) {
  const [u, v] = middleOf(spot);
  return { x: XO + Math.floor(u), y: XO + Math.floor(v) };
}

export function buildings(map: FarMap): StaticObject[] {
  return XLOTS.flatMap((lot) => {
    const own = xOwn(map, lot.slot);
    return own ? [buildingAt(lot, pictureOn(lot.slot, own.code))] : [];
  });
}

/** In front of any traffic on the streets behind it. */
export function buildingAt(lot: XSpot, picture: string, wall = '#9a6b41') {
  const draw = (surface: Surface, x: number, y: number) => {
    if (!spr(surface, picture, x, y)) box(surface, x, y, 3, 40, wall, { win: 10 });
  };
  return objectAt(middleOf(lot), draw, {
    nearer: 0.3,
    wide: 34 * Math.max(lot.du, lot.dv),
    tall: 340,
    answers: true,
  });
}
