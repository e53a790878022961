import { addP } from '../../../map/buildings/standing-order.ts';
import { UPRIGHT } from '../../../map/frame/layers.ts';
import { whyNotHere } from '../../../map/plots/land-for-sale.ts';
import { drawItem } from '../../../map/shapes/items.ts';
import { ZEZO } from '../../../map/state.ts';
import { GP } from '../../../map/view/projection.ts';
import { onRoad } from '../building-rules.ts';
import { firstShop } from './first-shop.ts';

/** In world pixels. */
const HEIGHT = 40;

/** Shows players without land their first shop on the selected plot. */
export function install() {
  UPRIGHT.people.after('shop to come', () => {
    const { sel, ready, me, world } = ZEZO;
    if (!sel || !ready || me?.tiles || world) return;
    const { x, y } = sel;
    const shop = onRoad(x, y) && !whyNotHere(sel) && firstShop();
    if (!shop) return;
    addP(
      x,
      y,
      (surface) => {
        surface.save();
        surface.globalAlpha = 0.8;
        drawItem(surface, shop.code, ...GP(x, y));
        surface.restore();
      },
      { height: HEIGHT },
    );
  });
}
