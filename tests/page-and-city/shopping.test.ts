import { vehicles } from '../../backend/city/economy/vehicles.ts';
import { furnitureRows } from '../../backend/city/furnishing/catalogue.ts';
import { pets } from '../../backend/content/leisure/pets.ts';
import { foods } from '../../backend/content/village/foods.ts';
import { VAULT_GROUP } from '../../records/furnishing/furniture.ts';
import { costOf, whyNotBuyShares } from '../../records/money/companies.ts';
import { BURN, coinPacks, mayBuyCoins } from '../../records/wallet/payments.ts';
import { v4Full } from '../../vobblehall/features/garage/vehicles.ts';
import { whyNotPay } from '../../vobblehall/features/land/new-land/paying.ts';
import { compare } from './compare.ts';
import type { Live } from './state.ts';

const furniture = [...furnitureRows.values()].filter(({ cat }) => cat !== VAULT_GROUP);

/** Some players have already bought coins this week. */
const live: Live = async (city, { id: player }, { one }) => {
  const code = one([null, '2', '5']);
  await city.atomic(async (call) => {
    const paid = { outcome: 'credited', made_at: call.now, paid_at: call.now, payee: BURN, korl: 1 };
    if (code)
      await call.fill('payments', [{ ref: `coins of ${player}`, player, kind: 'coins', code, ...paid }]);
  });
};

compare(
  {
    empire_korl_intent({ me, one }) {
      const [dollars] = one(coinPacks);
      // Players may have an unpaid order for another pack.
      return [!mayBuyCoins(me, dollars), { p_kind: 'coins', p_code: String(dollars) }, 'unpaid_orders'];
    },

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
  },
  live,
);
