import type { Foods } from '../../../../records/leisure/food.ts';
import { paidByGuests } from '../../../../records/leisure/menus.ts';
import { counterPrice, foods } from '../../../content/village/foods.ts';
import { recipes } from '../../../content/village/recipes.ts';

const sells = new Map(foods.map(({ code, sell }) => [code, sell]));

/** The city's price for the piece or its ingredients, whichever is lower. */
function costOf(code: string): number {
  const recipeCosts = recipes.filter((recipe) => recipe.code === code).map(({ needs }) => costOfAll(needs));
  return Math.min(counterPrice(sells.get(code) ?? 0), ...recipeCosts);
}

function costOfAll(things: Foods) {
  return Object.entries(things).reduce((sum, [code, pieces]) => sum + pieces * costOf(code), 0);
}

function highestWorthOf(code: string): number {
  const parts = recipes
    .filter(({ needs }) => needs[code])
    .map((recipe) => (highestWorthOf(recipe.code) * costOf(code)) / costOfAll(recipe.needs));
  return Math.ceil(Math.max(paidByGuests(sells.get(code) ?? 0), ...parts));
}

/** The highest worth of each food. Together, the ingredients of a dish are worth at least as much as the dish. */
const highestWorths = new Map(foods.map(({ code }) => [code, highestWorthOf(code)]));

/**
 * What a piece is worth to the seller and to the buyer. If the seller may be a spare account, the buyer's worth includes
 * everything that can be made of it. Otherwise, several accounts could stock one kitchen.
 */
export function foodInDeals(code: string, isFromPerson: boolean) {
  const seller = sells.get(code) ?? 0;
  return { seller, buyer: isFromPerson ? paidByGuests(seller) : (highestWorths.get(code) ?? 0) };
}

/** The same for a restaurant's orders. Paying more than the Market Hall is a favour. */
export function foodOrdered(code: string, isFromPerson: boolean) {
  const { seller, buyer } = foodInDeals(code, isFromPerson);
  return { seller, buyer: isFromPerson ? seller : buyer };
}
