import { foods } from '../../backend/content/village/foods.ts';
import { shopRules } from '../../records/leisure/food.ts';
import { whyNotPay } from '../../vobblehall/features/land/new-land/paying.ts';
import { FOOD, fHave, foodCatalogue, hasAll } from '../../vobblehall/features/leisure/food.ts';
import { suggestedPrice, whyNotSell } from '../../vobblehall/features/leisure/own-shop.ts';
import { compare } from './compare.ts';
import { createOther, type Setup } from './state.ts';

Object.assign(foodCatalogue, { foods, byCode: new Map(foods.map((food) => [food.code, food])) });

/** Another player sells food, and the player has some. */
const live: Setup = async (city, { id: player }, { is, one }) => {
  const { other } = await createOther(city);
  await city.atomic(async (call) => {
    const food = one(foods.filter(({ sell }) => sell));
    await call.insert('pantry', [
      { player: other.id, code: food.code, qty: 500 },
      ...foods.flatMap(({ code }) => (is(0.5) ? [{ player, code, qty: one([1, 500]) }] : [])),
    ]);
    const wallets = [other.id, ...(is(0.5) ? [player] : [])];
    await call.insert(
      'wallets',
      wallets.map((id) => ({ player: id, address: `0x${id}`, is_korl: false, dollars: 0 })),
    );
    const offer = { seller: other.id, code: food.code, qty: one([1, 500]), listed_at: call.now };
    await call.all`delete from food_offers using players where seller = players.id and not is_neighbour`;
    await call.insert('food_offers', [
      { ...offer, price: one([1, food.sell, 10 * food.sell]), currency: 'coins' },
      { ...offer, price: one([1, 50, 5_000]), currency: 'korl' },
    ]);
  });
};

compare(
  {
    async empire_cook({ player, one }) {
      FOOD.d = await player.empire_food_me();
      const dish = one(foods.filter(({ recipe }) => recipe));
      return [!hasAll(dish.recipe ?? {}), { p_dish: dish.code, p_n: 1 }];
    },
    async empire_shop_list({ player, one }) {
      FOOD.d = await player.empire_food_me();
      const own = (await player.empire_shops()).filter(({ mine }) => mine);
      const food = one(foods.filter(({ code, sell }) => sell && fHave(code)));
      if (!food) return;
      const p_qty = Math.min(fHave(food.code), shopRules.mostPieces);
      const order = {
        p_code: food.code,
        p_qty,
        p_price: suggestedPrice(food.sell),
        p_currency: 'coins',
      } as const;
      return [!FOOD.d.has_shop || whyNotSell(own.length), order];
    },
    async empire_shop_buy({ player, one }) {
      const stalls = (await player.empire_shops()).filter(
        ({ mine, currency }) => !mine && currency === 'coins',
      );
      const { id, qty, price } = one(stalls.slice(-3));
      const count = Math.min(qty, one([1, 5, 10]));
      return [whyNotPay(count * price), { p_id: id, p_qty: count }];
    },
    async empire_korl_intent({ player, one }) {
      const stalls = (await player.empire_shops()).filter(
        ({ mine, currency }) => !mine && currency === 'korl',
      );
      if (!stalls.length) return;
      const { id, qty } = one(stalls);
      // Large amounts at a low price count as gifts, which players only learn when they try.
      const refusals = ['gets_too_much', 'gets_too_much_at_once', 'other_gives_too_much'];
      return [false, { p_kind: 'shop', p_listing: id, p_code: String(one([1, qty])) }, ...refusals];
    },
  },
  live,
);
