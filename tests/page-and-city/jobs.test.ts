import { foods } from '../../backend/content/village/foods.ts';
import { dayOf } from '../../records/day.ts';
import { wagesFor } from '../../records/leisure/jobs.ts';
import { menuRules, paidByGuests } from '../../records/leisure/menus.ts';
import { canBeOrdered } from '../../records/leisure/supply.ts';
import { MINUTE } from '../../records/time.ts';
import { isFixed, isInDebt } from '../../vobblehall/features/land/building-rules.ts';
import { FOOD, fHave, foodCatalogue, foodToEat } from '../../vobblehall/features/leisure/food.ts';
import { BOARD, canHire, nextShiftTime } from '../../vobblehall/features/leisure/jobs/board.ts';
import { servesFood } from '../../vobblehall/features/leisure/jobs/menu.ts';
import { maxDelivery } from '../../vobblehall/features/leisure/supply/deals.ts';
import { ownRestaurants } from '../../vobblehall/features/leisure/supply/order-form.ts';
import { compare } from './compare.ts';
import { at, createOther, type Setup } from './state.ts';

Object.assign(foodCatalogue, { foods, byCode: new Map(foods.map((food) => [food.code, food])) });

/** Another player looks for workers and orders food. The player has some food, and may have worked today. */
const live: Setup = async (city, player, { is, one }) => {
  const { other, shop } = await createOther(city);
  const rent = await other.empire_rate({ px: shop.x, py: shop.y });
  const { least, most } = wagesFor(rent);
  await other.empire_wage_set({ ...at(shop), p_wage: one([least, most]) });
  const { code, sell } = one(foods.filter(canBeOrdered));
  const p_price = one([1, paidByGuests(sell)]);
  await other.empire_supply_post({ ...at(shop), p_code: code, p_price, p_daily: one([3, 200]) });
  await city.atomic(async (call) => {
    await call.all`update players set balance = ${one([500, 1_000_000])}, earned = ${one([5_000, 5_000_000])}
      where id = ${other.id}`;
    await call.insert('pantry', [{ player: player.id, code, qty: one([1, 200]) }]);
    if (!is(0.3)) return;
    const times = one([1, 3]);
    const worked = new Date(call.now.getTime() - one([5, 70]) * MINUTE);
    await call.insert('pastimes', [
      { player: player.id, what: 'work', day: dayOf(call.now), times, at: worked },
    ]);
  });
};

compare(
  {
    async empire_work({ player }) {
      const offers = await player.empire_jobs();
      Object.assign(BOARD, { d: { offers, today: await player.empire_jobs_me() } });
      const offer = offers.find(({ mine }) => !mine);
      return offer && [nextShiftTime(offer), { ...at(offer), p_wage: offer.wage }];
    },
    async empire_wage_set({ plot, player, me, one }) {
      if (!plot.item || !me.earned) return;
      const { least, most } = wagesFor(await player.empire_rate({ px: plot.x, py: plot.y }));
      return [isInDebt() || !canHire(plot) || isFixed(plot), { ...at(plot), p_wage: one([least, most]) }];
    },
    async empire_menu_add({ plot, player, one }) {
      // The page offers the repair first. Food that is stocked in a ruin stays there until then.
      if (plot.damaged_at) return;
      FOOD.d = await player.empire_food_me();
      const food = one(foodToEat());
      const closed = !servesFood(plot.item ?? '') || isFixed(plot);
      return [closed, { ...at(plot), p_code: food.code, p_qty: fHave(food.code) }];
    },
    async empire_supply_deliver({ player }) {
      FOOD.d = await player.empire_food_me();
      const deals = (await player.empire_supply_list()).filter(({ mine }) => !mine);
      const deal = deals.find(maxDelivery) ?? deals[0];
      if (!deal) return;
      const order = { p_id: deal.id, p_qty: Math.max(1, maxDelivery(deal)) };
      const most = maxDelivery(deal) && (await player.empire_may_supply(order).catch(() => 0));
      // The page doesn't know the balance of other players.
      return [!most, { ...order, p_qty: most || order.p_qty }, 'supply_broke'];
    },
    empire_supply_post({ plot, one }) {
      if (!plot.item) return;
      const { code, sell } = one(foods.filter(canBeOrdered));
      const order = {
        p_code: code,
        p_price: one([1, paidByGuests(sell)]),
        p_daily: one([1, menuRules.most]),
      };
      return [!ownRestaurants().includes(plot) || isFixed(plot), { ...at(plot), ...order }];
    },
  },
  live,
);
