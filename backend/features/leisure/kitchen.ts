import { type FoodMe, isEdible } from '../../../records/leisure/food.ts';
import { coinsFor } from '../../city/coin-prices.ts';
import { recordAction } from '../../city/earning/doings.ts';
import { int, need, proc, reads, text, unlessRefused } from '../../define.ts';
import { lineOf } from './fishing.ts';
import { mayOpenShop } from './food-offers.ts';
import { eat, hungerOf } from './hunger.ts';
import { foodOf, moveFood, pantryOf, times, toolsOf } from './pantry.ts';

/** Dishes per order. */
const MAX_DISHES = 50;
/** The price of $KORL is calculated from this many, as coins are rounded. */
const SAMPLE_SIZE = 1_000;

export const empire_food_me = reads({}, async (call): Promise<FoodMe> => {
  const me = await call.me();
  const coins = await unlessRefused(coinsFor(call, SAMPLE_SIZE));
  return {
    pantry: await pantryOf(call, me),
    gear: await toolsOf(call, me),
    ...(await lineOf(call, me)),
    ...(await hungerOf(call, me)),
    has_shop: await mayOpenShop(call, me),
    korl_coins: coins ? coins / SAMPLE_SIZE : null,
  };
});

export const empire_eat = proc({ p_code: text }, async (call, { p_code: code }) => {
  const me = await call.me();
  const food = foodOf(code);
  need(isEdible(food), 'bad_code');
  await moveFood(call, me.id, { [code]: -1 });
  await eat(call, me, food.kind === 'dish');
  await recordAction(call, me, 'eat');
  return true;
});

export const empire_cook = proc({ p_dish: text, p_n: int }, async (call, { p_dish, p_n }) => {
  const me = await call.me();
  const { code, recipe } = foodOf(p_dish);
  need(recipe, 'bad_code');
  need(p_n > 0 && p_n <= MAX_DISHES, 'bad_qty');
  await moveFood(call, me.id, times(recipe, -p_n));
  await moveFood(call, me.id, { [code]: p_n });
  await recordAction(call, me, 'cook', p_n);
  return true;
});
