/** What food counts in deals between players. */
import type { Foods } from '../../../../records/leisure/food.ts';
import { paidByGuests } from '../../../../records/leisure/menus.ts';
import { askedFor, foods } from '../../../content/village/foods.ts';
import { recipes } from '../../../content/village/recipes.ts';

const sells = new Map(foods.map(({ code, sell }) => [code, sell]));

/** What the city asks for a piece, or for all that it can be made of. */
function costOf(code: string): number {
  const made = recipes.filter((recipe) => recipe.code === code).map(({ needs }) => costOfAll(needs));
  return Math.min(askedFor(sells.get(code) ?? 0), ...made);
}

function costOfAll(things: Foods) {
  return Object.entries(things).reduce((sum, [code, pieces]) => sum + pieces * costOf(code), 0);
}

function mostFor(code: string): number {
  const parts = recipes
    .filter(({ needs }) => needs[code])
    .map((recipe) => (mostFor(recipe.code) * costOf(code)) / costOfAll(recipe.needs));
  return Math.ceil(Math.max(paidByGuests(sells.get(code) ?? 0), ...parts));
}

/**
 * At most, by code. Each ingredient counts as large a part of a dish as it has in the cost: so all together count no less
 * than the dish, wherever they come from, and nothing counts more than the city asks for it.
 */
const most = new Map(foods.map(({ code }) => [code, mostFor(code)]));

/**
 * What a piece counts for its seller, who could take it to the counter, and for its buyer, who may serve it to guests.
 * What comes from a spare account counts all that can be made of it, or several of them would stock one kitchen.
 */
export function foodInDeals(code: string, isFromPerson: boolean) {
  const seller = sells.get(code) ?? 0;
  return { seller, buyer: isFromPerson ? paidByGuests(seller) : (most.get(code) ?? 0) };
}

/**
 * The same for what a restaurant orders. Whatever it pays above the Market Hall is a favour, and what guests add is the
 * owner's own business.
 */
export function foodOrdered(code: string, isFromPerson: boolean) {
  const { seller, buyer } = foodInDeals(code, isFromPerson);
  return { seller, buyer: isFromPerson ? seller : buyer };
}
