import { type FarMap, XLOTS, XMARK, XNAME } from '../../../../records/worlds/far-maps/layout.ts';
import { drawLabel } from '../../../map/labels/labels.ts';
import { signOf } from '../../../map/labels/owner-names.ts';
import { line, type Surface } from '../../../map/shapes/paint.ts';
import { v5ShowProfile } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import type { View } from '../../../map/view/view.ts';
import { heightOn, middleOf, plotOf } from './buildings.ts';
import { xP } from './places.ts';
import { xOwn, xSelected } from './state.ts';
import type { Owned } from './vehicles.ts';

/** The zoom from which the owners of buildings are shown. */
const OWNERS_FROM_ZOOM = 0.45;
/** The zoom from which the owners of vehicles are shown. */
const VEHICLES_FROM_ZOOM = 0.6;
const TITLE = '800 17px Unbounded, "Arial Black", sans-serif';

export function drawNames(surface: Surface, { zoom }: View, map: FarMap, rides: readonly Owned[]) {
  markChosen(surface, zoom);
  if (ZEZO.nolab) return;
  for (const spot of zoom < OWNERS_FROM_ZOOM ? [] : [...XLOTS, ...XMARK[map]]) {
    const own = xOwn(map, spot.slot);
    if (!own?.owner) continue;
    const [x, y] = xP(...middleOf(spot));
    // The number keeps the names apart if a player owns several buildings.
    const sign = { ...signOf({ handle: own.owner }), names: `${own.owner} ${spot.slot}` };
    drawLabel(surface, { ...sign, plot: plotOf(spot) }, x, y - heightOn(spot.slot, own.code));
  }
  for (const { ride, at, up } of zoom < VEHICLES_FROM_ZOOM ? [] : rides) {
    const { owner, code } = ride;
    if (!owner) continue;
    const [x, y] = xP(...at);
    const sign = { ...signOf({ handle: owner }), names: `${owner} ${code}` };
    drawLabel(surface, { ...sign, open: () => v5ShowProfile(owner) }, x, y - up);
  }
  const [x, y] = xP(17, 0);
  drawLabel(surface, { text: XNAME[map], font: TITLE, ink: '#ffffff' }, x, y - 150);
}

function markChosen(surface: Surface, zoom: number) {
  const chosen = xSelected();
  if (!chosen) return;
  const { u0, v0, du, dv } = chosen;
  const [left, top, right, bottom] = [u0 - 0.5, v0 - 0.5, u0 + du - 0.5, v0 + dv - 0.5];
  const corners = [xP(left, top), xP(right, top), xP(right, bottom), xP(left, bottom), xP(left, top)];
  surface.setLineDash([9, 6]);
  line(surface, '#f5c542', 3 / Math.max(zoom, 0.6), ...corners);
  surface.setLineDash([]);
}
