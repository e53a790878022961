import { CENTRE, LS } from '../../../../records/worlds/lakes/layout.ts';
import { zezoT } from '../../../core/language/language.ts';
import { drawLabel } from '../../../map/labels/labels.ts';
import { signOf } from '../../../map/labels/owner-names.ts';
import { line, type Surface } from '../../../map/shapes/paint.ts';
import { ZEZO } from '../../../map/state.ts';
import type { View } from '../../../map/view/view.ts';
import { LMK } from '../../land/landmarks/registry.ts';
import { lkP } from './places.ts';
import { aboveHouse } from './standing.ts';
import { LK, selectedLakeLot } from './state.ts';
import { CENTRE_CODE, CENTRE_PLOT, centreHeight } from './woods.ts';

const DISTRICTS = [
  ['Korl Lakes', 32, 19.6],
  ['Lakeside Hills', 92, 30],
] as const;
/** The zoom from which places and owners are named. */
export const PLACES_FROM_ZOOM = 0.3;
const OWNERS_FROM_ZOOM = 0.45;

/** Marks the selected lot on the ground, so that buildings hide the line. */
export function markChosen(surface: Surface, { zoom }: View) {
  const chosen = selectedLakeLot();
  if (!chosen) return;
  const [u, v] = [chosen.u0 - 0.5, chosen.v0 - 0.5];
  surface.setLineDash([14, 9]);
  const corners = [lkP(u, v), lkP(u + LS, v), lkP(u + LS, v + LS), lkP(u, v + LS), lkP(u, v)];
  line(surface, '#f5c542', 3 / Math.max(zoom, 0.5), ...corners);
  surface.setLineDash([]);
}

export function drawNames(surface: Surface, { zoom }: View) {
  if (ZEZO.nolab || zoom < PLACES_FROM_ZOOM) return;
  for (const { id, owner } of zoom < OWNERS_FROM_ZOOM ? [] : (LK.d?.lots ?? [])) {
    const place = owner && aboveHouse(id);
    // The number keeps the names apart if a player owns several houses.
    const sign = place && {
      ...signOf({ handle: owner }),
      names: `${owner} ${id}`,
      plot: place.plot,
    };
    if (sign) drawLabel(surface, sign, place.x, place.y);
  }
  const centre = LMK.get(CENTRE_CODE);
  if (centre) {
    const [x, y] = lkP(CENTRE.u, CENTRE.v);
    const font = '800 12px "DM Sans", sans-serif';
    const sign = {
      text: zezoT(centre.label),
      font,
      ink: '#ffffff',
      box: centre.col,
      points: true,
      plot: CENTRE_PLOT,
    } as const;
    drawLabel(surface, sign, x, y - centreHeight());
  }
  for (const [text, u, v] of DISTRICTS) {
    const [x, y] = lkP(u, v);
    const font = '800 15px Unbounded, "Arial Black", sans-serif';
    drawLabel(surface, { text: zezoT(text), font, ink: '#ffffff' }, x, y);
  }
}
