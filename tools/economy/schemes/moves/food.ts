/** Moves with food between the counter, the kitchen, the farm and friends' shops. Everything is ready at once. */

import { maySupplyFor } from '../../../../backend/city/economy/markets/partners.ts';
import { afterTax } from '../../../../backend/city/economy/markets/taxes.ts';
import { foods } from '../../../../backend/content/village/foods.ts';
import { recipes } from '../../../../backend/content/village/recipes.ts';
import { menuRules } from '../../../../records/leisure/menus.ts';
import { paidToSupplier } from '../../../../records/leisure/supply.ts';
import type { Account } from '../accounts.ts';
import { agree, coinsFrom, type Move, one } from './move.ts';

const sells = new Map(foods.map(({ code, sell }) => [code, sell]));

/** The ingredients that have to be bought if everything else is home-made. */
function boughtFor(code: string): string[] {
  const recipe = recipes.find((one) => one.code === code);
  if (!recipe) return [code];
  return Object.entries(recipe.needs).flatMap(([need, count]) =>
    Array.from({ length: count }, () => boughtFor(need)).flat(),
  );
}

const baskets = recipes.map(({ code }) => boughtFor(code));

function put({ pantry }: Account, code: string, pieces: number) {
  pantry.set(code, (pantry.get(code) ?? 0) + pieces);
}

function make(me: Account, { code, needs }: (typeof recipes)[number]) {
  const times = Object.entries(needs).map(([need, count]) => (me.pantry.get(need) ?? 0) / count);
  const dishes = Math.floor(Math.min(...times));
  for (const [need, count] of Object.entries(needs)) put(me, need, -dishes * count);
  put(me, code, dishes);
}

/** Cooks everything that the pantry allows, in the order of the recipes, and sells it. */
export function sellFood(me: Account) {
  for (const recipe of recipes) make(me, recipe);
  for (const [code, pieces] of me.pantry) me.balance += pieces * (sells.get(code) ?? 0);
  me.pantry.clear();
}

export const food: Record<string, Move> = {
  'shop for a recipe'({ rules }, me, _friend, amount, choice) {
    const basket = one(baskets, choice) ?? [];
    const price = basket.reduce((sum, code) => sum + rules.foodAsked(sells.get(code) ?? 0), 0);
    const times = Math.floor(Math.min(me.balance, coinsFrom(amount)) / price);
    me.balance -= times * price;
    for (const code of basket) put(me, code, times);
  },
  'cook and sell'(_city, me) {
    sellFood(me);
  },
  /** Makes the ingredients first. */
  cook(_city, me, _friend, _amount, choice) {
    const dish = one(recipes, choice);
    if (!dish) return;
    for (const recipe of recipes) if (dish.needs[recipe.code]) make(me, recipe);
    make(me, dish);
  },
  /** Buys everything, for up to three times the counter's price. */
  'buy food in the shop of'(city, me, friend, amount) {
    const isFromPerson = city.rules.homeHelps;
    for (const [code, pieces] of friend.pantry) {
      const price = Math.ceil(3 * amount * pieces * (sells.get(code) ?? 0));
      const { buyer, seller } = city.rules.foodInDeals(code, isFromPerson);
      if (!pieces || price > me.balance) continue;
      if (!agree(city, me, pieces * buyer - price, friend, price - pieces * seller)) continue;
      put(friend, code, -pieces);
      put(me, code, pieces);
      me.balance -= price;
      friend.balance += afterTax(price, 'sale');
    }
  },
  /** Delivers everything, for up to what a restaurant may pay. Removing the restaurant returns its food. */
  'deliver food to the restaurant of'(city, me, friend, amount) {
    if (!friend.plots.some(({ item }) => item && menuRules.servedAt.includes(item.code))) return;
    const isFromPerson = city.rules.homeHelps;
    for (const [code, pieces] of me.pantry) {
      const sell = sells.get(code) ?? 0;
      const each = Math.ceil(menuRules.pay * amount * sell);
      const price = pieces * each;
      if (!pieces || !maySupplyFor(each, sell) || price > friend.balance) continue;
      const { buyer, seller } = city.rules.foodOrdered(code, isFromPerson);
      if (!agree(city, me, price - pieces * seller, friend, pieces * buyer - price)) continue;
      put(me, code, -pieces);
      put(friend, code, pieces);
      friend.balance -= price;
      me.balance += paidToSupplier(price);
    }
  },
};
