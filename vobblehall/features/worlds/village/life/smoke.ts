import { vLot } from '../../../../../records/worlds/village/layout.ts';
import { litc } from '../../../../map/light/colours.ts';
import { type Surface, spot } from '../../../../map/shapes/paint.ts';
import { isVisible, type View } from '../../../../map/view/view.ts';
import { chimneyOf } from '../standing/homes.ts';
import { VIL } from '../state.ts';

const PUFFS = 6;
/** Seconds until a puff is gone. */
const PUFF_SECONDS = 5;
/** The zoom from which smoke is visible. */
const MIN_ZOOM = 0.5;

export function drawSmoke(surface: Surface, view: View) {
  if (view.zoom < MIN_ZOOM) return;
  for (const { id, owner, work } of VIL.d ?? []) {
    const lot = vLot(id);
    if (!owner || !lot || work) continue;
    const [x, y] = chimneyOf(lot);
    if (!isVisible(view, x, y)) continue;
    for (let puff = 0; puff < PUFFS; puff++) {
      const risen = (view.seconds / PUFF_SECONDS + puff / PUFFS + id / 7) % 1;
      const aside = 9 * risen ** 1.5 + Math.sin(4 * risen + id);
      spot(
        surface,
        litc([244, 242, 240], 1, 0.42 * (1 - risen)),
        x + aside,
        y - 24 * risen,
        1.2 + 4.2 * risen,
      );
    }
  }
}
