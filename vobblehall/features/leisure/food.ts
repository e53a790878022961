import {
  type Food,
  type FoodMe,
  type Foods,
  type Gear,
  isEdible,
  type ShopListing,
} from '../../../records/leisure/food.ts';
import { cachedReader, clearOnPlayerChange, createAnswerCache } from '../../core/answer-cache.ts';
import { get, rpc } from '../../core/backend.ts';
import { verified } from '../../core/player.ts';
import { refuse } from '../../map/sync/refusing.ts';
import { updateFilled } from '../../panel/updatable-parts.ts';
import { whyNotPay } from '../land/new-land/paying.ts';
import { updateBalance } from './pending-balance.ts';
import { canTap, readAfterTaps, syncAfterTaps } from './taps.ts';

const MAX_AGE_MS = 15_000;

export const FOOD = createAnswerCache<FoodMe>();

export const fLoad = cachedReader(FOOD, () => readAfterTaps(() => rpc('empire_food_me')), MAX_AGE_MS);

/** The offers in shops of players and AI players. */
export const STALLS = createAnswerCache<ShopListing[]>();
export const loadStalls = cachedReader(STALLS, () => readAfterTaps(() => rpc('empire_shops')), MAX_AGE_MS);

/** All food and gear, in order. The catalogue doesn't change while the page is open. */
export const foodCatalogue = { foods: [] as Food[], gear: [] as Gear[], byCode: new Map<string, Food>() };
let reading: Promise<void> | undefined;

/** Loads the data for screens with food. Guests have no pantry. */
export async function loadFood(force = false) {
  await Promise.all([loadFoodCatalogue(), verified() && fLoad(force)]);
}

export async function loadFoodCatalogue() {
  reading ??= fetchFoodCatalogue();
  try {
    await reading;
  } catch (error) {
    reading = undefined;
    throw error;
  }
}

/** Whether the catalogue and the pantry are loaded. Until then, the pantry looks empty. */
export function isFoodKnown() {
  return foodCatalogue.foods.length > 0 && Boolean(FOOD.d || !verified());
}

async function fetchFoodCatalogue() {
  const [foods, gear] = await Promise.all([
    get<Food[]>('empire_foods?select=*&order=sort'),
    get<Gear[]>('empire_gear_cat?select=*&order=sort'),
  ]);
  Object.assign(foodCatalogue, { foods, gear, byCode: new Map(foods.map((food) => [food.code, food])) });
}

export function fHave(code: string) {
  return FOOD.d?.pantry[code] ?? 0;
}

export function foodToEat() {
  return foodCatalogue.foods.filter((food) => isEdible(food) && fHave(food.code) > 0);
}

export function hasAll(need: Foods) {
  return Object.entries(need).every(([code, count]) => fHave(code) >= count);
}

export function times(foods: Foods, factor: number): Foods {
  return Object.fromEntries(Object.entries(foods).map(([code, count]) => [code, count * factor]));
}

/** Lists what a player gets, such as "+2 🐟". */
export function foodsText(foods: Foods) {
  const gains = Object.entries(foods).map(
    ([code, count]) => `+${count} ${foodCatalogue.byCode.get(code)?.icon}`,
  );
  return gains.join(' ');
}

export interface Exchange {
  takes?: Foods | undefined;
  gives?: Foods | undefined;
  /** Coins that the player gets, or pays if negative. */
  coins?: number;
}

/** Updates the pantry and the balance at once. If that isn't possible, shows the reason and returns false. */
export function exchange({ takes = {}, gives = {}, coins = 0 }: Exchange) {
  if (!canTap()) return false;
  const refusal = whyNot(takes, coins);
  if (refusal) {
    refuse(refusal);
    return false;
  }
  const pantry = FOOD.d?.pantry ?? {};
  for (const [code, count] of Object.entries(takes)) pantry[code] = (pantry[code] ?? 0) - count;
  for (const [code, count] of Object.entries(gives)) pantry[code] = (pantry[code] ?? 0) + count;
  updateBalance(coins);
  return true;
}

function whyNot(cost: Foods, coins: number) {
  if (!hasAll(cost)) return 'not_enough';
  return coins < 0 && whyNotPay(-coins);
}

export function install() {
  clearOnPlayerChange('food', FOOD);
  clearOnPlayerChange('stalls', STALLS);
  syncAfterTaps.after('food', async () => {
    STALLS.at = 0;
    await fLoad(true);
    updateFilled();
  });
}
