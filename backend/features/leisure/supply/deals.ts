/** Restaurants order food from players for every day. It goes from the pantry onto the menu, and is paid at once. */

import { dayOf } from '../../../../records/day.ts';
import type { Foods } from '../../../../records/leisure/food.ts';
import { menuRules } from '../../../../records/leisure/menus.ts';
import { canBeOrdered, paidToSupplier, type SupplyDeal } from '../../../../records/leisure/supply.ts';
import { playerOf } from '../../../city/coins/debts.ts';
import { maxPieces, recordDeal } from '../../../city/coins/favours.ts';
import { inCoins } from '../../../city/economy/amounts.ts';
import { foodOrdered } from '../../../city/economy/markets/food.ts';
import { maySupplyFor } from '../../../city/economy/markets/partners.ts';
import { helpCounts, isAiPlayer } from '../../../city/hall/persons.ts';
import { spareCoins } from '../../../city/land/first-shop.ts';
import { inform } from '../../../city/players/notices.ts';
import { type BuiltPlot, itemOn, ownBuilding } from '../../../city/plots/buildings.ts';
import { isOpen } from '../../../city/plots/construction.ts';
import { withdrawNotices } from '../../../city/withdraw-notices.ts';
import {
  type Call,
  coins,
  int,
  need,
  type Player,
  proc,
  type Reading,
  reads,
  type Side,
  text,
} from '../../../define.ts';
import { putOnMenu, roomOn } from '../menus.ts';
import { foodOf, moveFood } from '../pantry.ts';

type Deal = Pick<SupplyDeal, 'id' | 'code' | 'price' | 'daily'> &
  BuiltPlot & {
    /** Pieces delivered today. */
    came: number;
    handle: string;
    balance: number;
    foods: Foods | null;
  };

/** One deal, or all. Players' deals come before those of AI players. */
function dealsOf(call: Reading, id: number | null = null) {
  return call.all<Deal>`select plots.*, supply_deals.id, code, price, daily, handle, balance, foods,
      case when day = ${dayOf(call.now)} then delivered else 0 end as came
    from supply_deals join plots using (building) join players on players.id = owner left join menus using (building)
    where ${id}::bigint is null or supply_deals.id = ${id}
    order by is_neighbour, supply_deals.id`;
}

function isServing(shop: BuiltPlot, now: Date) {
  return !shop.damaged_at && isOpen(shop, now);
}

/** What restaurants need today. Hides deals that the owner can't pay, to reveal less about their balance. */
export const empire_supply_list = reads({}, async (call): Promise<SupplyDeal[]> => {
  const me = await call.signedInPlayer();
  const deals = await dealsOf(call);
  return deals.flatMap((deal) => {
    const { id, x, y, owner, handle, balance, code, price, daily, came, foods } = deal;
    const mine = owner === me?.id;
    if (!mine && (balance < price || !isServing(deal, call.now))) return [];
    const left = Math.max(0, Math.min(daily - came, roomOn(foods ?? {})));
    return { id, x, y, owner: handle, mine, code, price, daily, left };
  });
});

/** A new price creates a new deal, so that suppliers are always paid the price that they saw. */
export const empire_supply_post = proc(
  { p_x: int, p_y: int, p_code: text, p_price: coins, p_daily: int },
  async (call, { p_x: x, p_y: y, p_code: code, p_price: price, p_daily: daily }) => {
    const me = await call.me();
    const shop = await ownBuilding(call, me, { x, y }, 'not_restaurant', true);
    need(menuRules.servedAt.includes(shop.item), 'not_restaurant');
    const food = foodOf(code);
    need(canBeOrdered(food), 'bad_code');
    need(maySupplyFor(price, food.sell), 'supply_price');
    need(daily > 0 && daily <= menuRules.most, 'bad_daily');
    await call.all`delete from supply_deals where building = ${shop.building} and code = ${code}`;
    await call.insert('supply_deals', [{ building: shop.building, code, price, daily }]);
    return true;
  },
);

export const empire_supply_cancel = proc({ p_id: int }, async (call, { p_id }) => {
  const me = await call.me();
  const [deal] = await dealsOf(call, p_id);
  need(deal?.owner === me.id, 'supply_gone');
  await call.all`delete from supply_deals where id = ${p_id}`;
  return true;
});

/** How many pieces the player can deliver at once. Prices above the Market Hall's count as gifts, which are limited. */
export const empire_may_supply = reads({ p_id: int, p_qty: int }, async (call, { p_id, p_qty: pieces }) => {
  const me = await call.me();
  const [deal] = await dealsOf(call, p_id);
  need(deal && isServing(deal, call.now), 'supply_gone');
  need(pieces > 0, 'bad_qty');
  return maxPieces(call, pieces, ...(await sidesOf(call, me, deal)));
});

export const empire_supply_deliver = proc(
  { p_id: int, p_qty: int },
  async (call, { p_id, p_qty: pieces }) => {
    const me = await call.me();
    const [deal] = await dealsOf(call, p_id);
    need(deal && isServing(deal, call.now), 'supply_gone');
    const today = deal.came + pieces;
    need(deal.owner !== me.id, 'own_supply');
    need(pieces > 0, 'bad_qty');
    need(today <= deal.daily, 'supply_full');
    const [mine, theirs] = await sidesOf(call, me, deal, pieces);
    if (mine && theirs) await recordDeal(call, mine, theirs);
    await moveFood(call, me.id, { [deal.code]: -pieces });
    await putOnMenu(call, deal, deal.code, pieces);
    await call.all`update supply_deals set delivered = ${today}, day = ${dayOf(call.now)} where id = ${p_id}`;

    const price = pieces * deal.price;
    // Adding to the menu may have charged some guests, so the balance is read again.
    need((await spareCoins(call, await playerOf(call, deal.owner))) >= price, 'supply_broke');
    const paid = paidToSupplier(price);
    await call.pay(deal.owner, -price, 'food ordered');
    await call.pay(me.id, paid, 'food delivered');
    await notifyOwner(call, deal, today);
    return { paid };
  },
);

/** Both sides' gains from the deal. Empty for AI players, who pay the city's price. */
async function sidesOf(
  call: Reading,
  me: Player,
  { owner: id, code, price }: Deal,
  pieces = 1,
): Promise<Side[]> {
  const owner = await playerOf(call, id);
  if (await isAiPlayer(call, owner)) return [];
  const worth = foodOrdered(code, await helpCounts(call, me, owner));
  return [
    { player: me, gain: pieces * (price - worth.seller) },
    { player: owner, gain: pieces * (worth.buyer - price) },
  ];
}

/** Updates a single notice with all deliveries of the day. */
async function notifyOwner(call: Call, deal: Deal, today: number) {
  const { icon, name } = foodOf(deal.code);
  const about = `supply ${deal.id}`;
  await withdrawNotices(call, about);
  await inform(call, [deal.owner], {
    about,
    text: `📦 ${today} ${icon} ${name} came to your ${itemOn(deal)?.name ?? 'restaurant'} for ${inCoins(today * deal.price)}`,
    screen: 'supply',
  });
}
