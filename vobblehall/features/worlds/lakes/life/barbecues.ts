/*
 * Draws the fires of barbecues in the gardens at Korl Lakes, for whoever paints the map. Each
 * visible fire gets the view's time, while the list of places per design is computed once and
 * kept.
 */
import type { HouseDesign } from '../../../../../records/houses/house-design.ts';
import { lkLot } from '../../../../../records/worlds/lakes/layout.ts';
import type { Point, Surface } from '../../../../map/shapes/paint.ts';
import { isVisible, type View } from '../../../../map/view/view.ts';
import { drawFire, isBarbecue } from '../../../houses/drawing/barbecue.ts';
import { cellsOfHouse, isHidden } from '../../../houses/drawing/hidden.ts';
import { lkP } from '../places.ts';
import { LK } from '../state.ts';

/** The zoom from which fires are visible. */
const MIN_ZOOM = 0.5;

export function drawBarbecues(surface: Surface, view: View) {
  if (view.zoom < MIN_ZOOM) return;
  for (const { id, design } of LK.d?.lots ?? []) {
    const lot = design && lkLot(id);
    if (!lot) continue;
    for (const [u, v] of barbecuesIn(design)) {
      // Designs count from the lot's corner: column 3 on a lot that starts at 20 is column 23 of
      // the lakes.
      const [x, y] = lkP(lot.u0 + u, lot.v0 + v);
      if (isVisible(view, x, y)) drawFire(surface, x, y, view.seconds);
    }
  }
}

/**
 * Keyed by the design object, so a design changed in place would keep its old places.
 */
const cache = new WeakMap<HouseDesign, Point[]>();

function barbecuesIn(design: HouseDesign) {
  const cached = cache.get(design);
  if (cached) return cached;
  const rooms = cellsOfHouse(design);
  const visible = (design.g ?? []).filter((item) => isBarbecue(item) && !isHidden(rooms, item[0], item[1]));
  const places = visible.map(([x, y]): Point => [x, y]);
  cache.set(design, places);
  return places;
}
