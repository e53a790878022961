/** Food between the counter, the kitchen, the farm, and the shops of friends. Everything is cooked and ripe at once here. */
import { paidByGuests } from '../../../../../records/leisure/menus.ts';
import { farm } from '../../../../content/village/farm.ts';
import { foods } from '../../../../content/village/foods.ts';
import { afterTax } from '../../../economy/markets/taxes.ts';
import type { Account } from '../accounts.ts';
import { agree, coinsFrom, type Move, one } from './move.ts';

const sells = new Map(foods.map(({ code, sell }) => [code, sell]));

/** What becomes of what. */
const recipes = [
  ...foods.flatMap(({ code, recipe }) => (recipe ? [{ code, needs: recipe }] : [])),
  ...farm.flatMap((worker) =>
    worker.kind === 'animal'
      ? [{ code: worker.product, needs: worker.feed }]
      : Object.entries(worker.recipes).map(([code, { in: needs }]) => ({ code, needs })),
  ),
].filter(({ needs }) => Object.keys(needs).length);

/** What has to be bought for a piece when everything else is made. */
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

/** Cooks and bakes whatever the pantry allows, in the order of the lists: what hens lay is baked next. */
export function sellFood(me: Account) {
  for (const { code, needs } of recipes) {
    const times = Object.entries(needs).map(([need, count]) => (me.pantry.get(need) ?? 0) / count);
    const made = Math.floor(Math.min(...times));
    for (const [need, count] of Object.entries(needs)) put(me, need, -made * count);
    put(me, code, made);
  }
  for (const [code, pieces] of me.pantry) me.balance += pieces * (sells.get(code) ?? 0);
  me.pantry.clear();
}

export const food: Record<string, Move> = {
  'shop for a recipe'({ rules }, me, _friend, much, which) {
    const basket = one(baskets, which) ?? [];
    const price = basket.reduce((sum, code) => sum + rules.foodAsked(sells.get(code) ?? 0), 0);
    const times = Math.floor(Math.min(me.balance, coinsFrom(much)) / price);
    me.balance -= times * price;
    for (const code of basket) put(me, code, times);
  },
  'cook and sell'(_city, me) {
    sellFood(me);
  },
  'buy food in the shop of'(city, me, friend, much, which) {
    const [code, pieces] = one([...friend.pantry], which) ?? ['', 0];
    const worth = sells.get(code) ?? 0;
    const price = coinsFrom(much);
    if (!pieces || price > me.balance) return;
    if (!agree(city, me, pieces * paidByGuests(worth) - price, friend, price - pieces * worth)) return;
    put(friend, code, -pieces);
    put(me, code, pieces);
    me.balance -= price;
    friend.balance += afterTax(price, 'sale');
  },
};
