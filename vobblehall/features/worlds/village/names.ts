import { bedAt, type Cell, VILLAGES, VO, vLot } from '../../../../records/worlds/village/layout.ts';
import { zezoT } from '../../../core/language/language.ts';
import { drawLabel } from '../../../map/labels/labels.ts';
import { signOf } from '../../../map/labels/owner-names.ts';
import { line, type Surface } from '../../../map/shapes/paint.ts';
import { ZEZO } from '../../../map/state.ts';
import type { View } from '../../../map/view/view.ts';
import { vP } from './places.ts';
import { HOUSES } from './standing/homes.ts';
import { selectedVillageLot, VIL } from './state.ts';

/** The zoom from which all homes are named. Further out, only the player's own and the villages are. */
const ALL_NAMES_FROM_ZOOM = 0.55;
const PLACES: readonly (readonly [text: string, ...cell: Cell])[] = [
  ...VILLAGES.map(({ name, u, v }) => [`🏡 ${name}`, u, v] as const),
  ['Meadow End', 55, 38],
  ['Harvest Farm', 54, 13],
];
/** The height above the ground, in world pixels. */
const OVER_VILLAGE = 120;

export function drawNames(surface: Surface, { zoom }: View) {
  markChosen(surface, zoom);
  if (ZEZO.nolab) return;
  for (const { id, owner, name, mine } of ZEZO.promo ? [] : (VIL.d ?? [])) {
    const lot = vLot(id);
    if (!owner || !lot || (zoom < ALL_NAMES_FROM_ZOOM && !mine)) continue;
    const [x, y] = vP(lot.hu, lot.hv);
    const sign = signOf({ handle: owner });
    const text = name ? sign.text.replace(owner, () => zezoT(name)) : sign.text;
    const plot = { x: VO + lot.hu, y: VO + lot.hv };
    // The number keeps the names apart if a player owns two homes.
    drawLabel(surface, { ...sign, text, names: `${owner} ${id}`, plot }, x, y - HOUSES[lot.size].roof - 6);
  }
  for (const [text, u, v] of PLACES) {
    const [x, y] = vP(u, v);
    const font = '800 15px Unbounded, "Arial Black", sans-serif';
    drawLabel(surface, { text, font, ink: '#ffffff' }, x, y - OVER_VILLAGE);
  }
}

function markChosen(surface: Surface, zoom: number) {
  const lot = selectedVillageLot();
  if (!lot) return;
  const { u0, w, v0, v1 } = lot;
  const [left, top, right, bottom] = [u0 - 0.5, v0 - 0.5, u0 + w - 0.5, v1 + 0.5];
  const corners = [vP(left, top), vP(right, top), vP(right, bottom), vP(left, bottom), vP(left, top)];
  surface.setLineDash([7, 5]);
  line(surface, '#f5c542', 2.5 / Math.max(zoom, 0.7), ...corners);
  surface.setLineDash([]);
  const { x, y } = ZEZO.sel ?? { x: 0, y: 0 };
  const [u, v] = [x - VO, y - VO];
  if (!bedAt(lot, u, v)) return;
  const [near, far] = [-0.45, 0.45];
  const bed = [vP(u + near, v + near), vP(u + far, v + near), vP(u + far, v + far), vP(u + near, v + far)];
  line(surface, '#ffffff', 2, ...bed, bed[0] as (typeof corners)[number]);
}
