import { vehicles } from '../../backend/city/economy/vehicles.ts';
import { furnitureRows } from '../../backend/city/furnishing/catalogue.ts';
import { pets } from '../../backend/content/leisure/pets.ts';
import { foods } from '../../backend/content/village/foods.ts';
import { VAULT_GROUP } from '../../records/furnishing/furniture.ts';
import { costOf, whyNotBuyShares } from '../../records/money/companies.ts';
import { v4Full } from '../../vobblehall/features/garage/vehicles.ts';
import { whyNotPay } from '../../vobblehall/features/land/new-land/paying.ts';
import { compare } from './compare.ts';

const furniture = [...furnitureRows.values()].filter(({ cat }) => cat !== VAULT_GROUP);

compare({
  empire_buy_car({ me, one }) {
    const model = one(vehicles.filter(({ korl }) => korl === null));
    return [me.level < model.lvl || v4Full(me, model) || whyNotPay(model.cost), { p_model: model.code }];
  },

  empire_furn_buy({ me, one }) {
    const { code, lvl, cost } = one(furniture);
    return [me.level < lvl || whyNotPay(cost), { p_code: code }];
  },

  empire_pet_buy({ one }) {
    const { code, coins } = one(pets.filter((pet) => pet.coins));
    return [whyNotPay(coins ?? 0), { p_code: code }];
  },

  empire_food_buy({ one }) {
    const { code, buy } = one(foods.filter((food) => food.buy));
    const pieces = one([1, 10, 1_000]);
    return [whyNotPay(pieces * (buy ?? 0)), { p_code: code, p_qty: pieces }];
  },

  async empire_co_buy({ player, one }) {
    const company = one(await player.empire_companies_info());
    const { code, first, sold, shares } = company;
    const count = one([1, 10, 500]);
    const price = costOf(first, count, sold, shares);
    return [
      whyNotBuyShares(company, count) || whyNotPay(price),
      { p_code: code, p_n: count, p_price: price },
    ];
  },
});
