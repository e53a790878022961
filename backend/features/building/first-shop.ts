/** Players who can't pay the full price for their first shop pay what they have, including savings. */
import type { CatalogItem } from '../../../records/city.ts';
import { reservedCoins, takesShopPlot } from '../../city/land/first-shop.ts';
import type { Point } from '../../city/plots/ground.ts';
import { availableCoins, topUpBalance } from '../../city/savings.ts';
import { type Call, need, type Player, recordPart } from '../../define.ts';

/** The price of the player's first shop; null once a shop earns rent. */
export const firstShop = recordPart(async (call, me) => {
  const reserved = await reservedCoins(call, me.id);
  return { first_shop: reserved ? Math.max(0, Math.min(await availableCoins(call, me), reserved)) : null };
});

/** The price of a building. Refuses buildings on the last plot that could hold the first shop. */
export async function priceFor(call: Call, me: Player, item: CatalogItem, site: Point[]) {
  need(!(await takesShopPlot(call, me, item, site)), 'first_shop_plot');
  const firstShop = await reservedCoins(call, me.id);
  return firstShop && item.cost === firstShop && item.kind === 'biz'
    ? Math.min(item.cost, await topUpBalance(call, me.id, item.cost))
    : item.cost;
}
