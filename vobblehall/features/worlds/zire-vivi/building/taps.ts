import { PALACE } from '../../../../../records/wallet/deeds.ts';
import { type ParkCatalogItem, parkRules } from '../../../../../records/worlds/zire-vivi/catalogue.ts';
import { type Cell, keyOf, PARK_START } from '../../../../../records/worlds/zire-vivi/ground.ts';
import { pkIsPath } from '../../../../../records/worlds/zire-vivi/ways.ts';
import { toast } from '../../../../core/message.ts';
import { sfx } from '../../../../core/sounds.ts';
import type { Plot } from '../../../../map/state.ts';
import { isSecondPress } from '../../../../panel/double-press.ts';
import { PARK } from '../state.ts';
import { build, showCost } from './build.ts';
import { isOnAdvice } from './ghost.ts';
import { gridNow, hand, keepTool, planAt, selectItem, takeTool, toolInHand } from './hand.ts';
import { buyFurther, buyRide } from './ride-for-korl.ts';

/** Builds what the player has picked, or selects the object that was tapped. */
export function pkTap({ x, y }: Plot) {
  if (!PARK.view) return;
  const [u, v] = [x - PARK_START, y - PARK_START];
  const entry = toolInHand();
  const standing = gridNow().get(keyOf(u, v));
  // The second press of a double tap must not select what the first one has built.
  if (entry && standing && isSecondPress()) return;
  if (entry && !(standing && !pkIsPath(standing.code))) return place(entry, [u, v]);
  sfx('click');
  selectItem(standing);
}

function place(entry: ParkCatalogItem, cell: Cell) {
  const plan = hand.advice && isOnAdvice(cell) ? hand.advice : planAt(entry, cell);
  const { code, name, kind, w, h, korl } = entry;
  hand.plan = plan;
  if (!plan.fits) {
    const size = `No room here for a ${name} (${w}×${h} tiles). Pick a more open spot.`;
    toast(w * h > 1 ? size : 'This tile is taken.');
    sfx('bear');
    return;
  }
  const copies = PARK.view?.items.filter((item) => item.code === code).length ?? 0;
  if (korl !== null) return void buyRide(entry, plan.at);
  if (kind === 'ride' && copies >= parkRules.copiesForCoins) return void buyFurther(entry, plan.at);
  if (!build(entry, [plan.at])) return;
  showCost(plan.at, entry.coins);
  // Players have only one palace to build.
  if (code === PALACE) takeTool(null);
  else keepTool();
}
