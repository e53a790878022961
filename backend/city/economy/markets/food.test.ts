import { expect, test } from 'vitest';
import { paidByGuests } from '../../../../records/leisure/menus.ts';
import { counterPrice, foods } from '../../../content/village/foods.ts';
import { recipes } from '../../../content/village/recipes.ts';
import { foodInDeals } from './food.ts';

const counted = (code: string) => foodInDeals(code, false).buyer;

test("ingredients count as favours at least as much as their dishes, but never above the city's price", () => {
  for (const { code, needs } of recipes) {
    const parts = Object.entries(needs).map(([need, pieces]) => pieces * counted(need));
    expect(
      parts.reduce((sum, coins) => sum + coins),
      code,
    ).toBeGreaterThanOrEqual(counted(code));
  }
  for (const { code, sell } of foods) {
    expect(counted(code), code).toBeGreaterThanOrEqual(paidByGuests(sell));
    expect(counted(code), code).toBeLessThanOrEqual(counterPrice(sell));
  }
});
