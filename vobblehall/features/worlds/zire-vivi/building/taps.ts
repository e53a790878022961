import { PALACE } from '../../../../../records/wallet/deeds.ts';
import { type ParkCatalogItem, parkRules } from '../../../../../records/worlds/zire-vivi/catalogue.ts';
import { type Cell, keyOf, PARK_SIDE, PARK_START } from '../../../../../records/worlds/zire-vivi/ground.ts';
import type { ParkItem } from '../../../../../records/worlds/zire-vivi/park.ts';
import { pkIsPath } from '../../../../../records/worlds/zire-vivi/ways.ts';
import { toast } from '../../../../core/message.ts';
import { sfx } from '../../../../core/sounds.ts';
import type { Plot } from '../../../../map/state.ts';
import { mR, mRi, mRot } from '../../../../map/view/turns.ts';
import { PARK, ZIRE_VIVI } from '../state.ts';
import { build, tellCost } from './build.ts';
import { isOnAdvice } from './ghost.ts';
import { gridNow, hand, planAt, selectItem, takeTool, toolInHand } from './hand.ts';
import { buyFurther, buyRide } from './ride-for-korl.ts';

/** A tap builds what the player has in hand, else it selects what is seen there. */
export function pkTap({ x, y }: Plot) {
  if (!PARK.view) return;
  const [u, v] = [x - PARK_START, y - PARK_START];
  const entry = toolInHand();
  const standing = gridNow().get(keyOf(u, v));
  if (entry && !(standing && !pkIsPath(standing.code))) return place(entry, [u, v]);
  sfx('click');
  selectItem(pkPick(u, v));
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
  tellCost(plan.at, entry.coins);
  // Trees stand in rows, but hardly anybody wants two rides alike, and a palace stands alone.
  takeTool((kind === 'path' || kind === 'decor') && code !== PALACE ? code : null);
}

/** How many cells towards the viewer a building's picture reaches over the ground. */
function pkHigh({ kind, w }: ParkCatalogItem) {
  if (kind === 'ride') return w >= 3 ? 6 : 4;
  return kind === 'path' ? 0 : 2;
}

const HIGHEST = 6;

/** What the player sees at a cell: the foremost building whose picture covers it, else what lies there. */
export function pkPick(u: number, v: number): ParkItem | undefined {
  const grid = gridNow();
  const last = PARK_SIDE - 1;
  const quarters = mRot(ZIRE_VIVI);
  const [a, b] = mR(u, v, last, last, quarters);
  let foremost = grid.get(keyOf(u, v));
  for (let near = 0; near <= HIGHEST; near++)
    for (const [right, left] of [
      [near, near],
      [near + 1, near],
      [near, near + 1],
    ] as const) {
      const item = grid.get(keyOf(...mRi(a + right, b + left, last, last, quarters)));
      const entry = item && PARK.byCode.get(item.code);
      if (entry && entry.kind !== 'path' && near <= pkHigh(entry)) foremost = item;
    }
  return foremost;
}
