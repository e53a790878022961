/** Some restaurants of AI players order food, too, so that suppliers always find customers. */
import { menuRules } from '../../../../records/leisure/menus.ts';
import { ISLAND } from '../../../../records/plots.ts';
import { diceOf, shuffled } from '../../../city/founding/dice.ts';
import { foodOrders, neighboursOrder } from '../../../content/neighbours/food-orders.ts';
import { type Call, every, once } from '../../../define.ts';
import { foodOf } from '../pantry.ts';

const { daily, pay } = neighboursOrder;

/** Replaces the orders of AI players who have sold their restaurant. */
async function order(call: Call) {
  const ordered = await call.all<{ code: string }>`select code
    from supply_deals join plots using (building) join players on players.id = owner
    where is_neighbour`;
  const existing = new Set(ordered.map(({ code }) => code));
  const missing = foodOrders.filter(([, code]) => !existing.has(code));
  if (!missing.length) return;
  const shops = await call.all<{ building: number; item: string; balance: number }>`
    select building, item, balance from plots join players on players.id = owner
    where item = any(${menuRules.servedAt}) and is_neighbour and not is_bot
      and x < ${ISLAND} and damaged_at is null and listing is null
      and building not in (select building from menus union all select building from supply_deals)
    order by building`;
  const open = shuffled(shops, diceOf(call));
  for (const [item, code] of missing) {
    const price = Math.round(pay * foodOf(code).sell);
    const place = open.findIndex((shop) => shop.item === item && shop.balance >= daily * price);
    const [shop] = place < 0 ? [] : open.splice(place, 1);
    if (shop) await call.insert('supply_deals', [{ building: shop.building, code, price, daily }]);
  }
}

export const neighboursOrders = once(order);
export const moreOrders = every(6 * 3600, order);
