import type { Foods, ShopListing } from '../../../records/leisure/food.ts';
import { exchange, fHave, foodCatalogue, STALLS } from './food.ts';
import { tap } from './taps.ts';

/** A purchase from one seller. Without `stall`, from the city's counter. */
interface Purchase {
  code: string;
  count: number;
  price: number;
  stall?: ShopListing;
}

/** Finds the cheapest sellers for missing food. Returns undefined if some of it isn't for sale. */
export function shoppingFor(need: Foods) {
  const purchases: Purchase[] = [];
  for (const [code, count] of Object.entries(need)) {
    let missing = count - fHave(code);
    for (const offer of offersOf(code)) {
      const bought = Math.min(missing, offer.count);
      if (bought <= 0) break;
      purchases.push({ ...offer, count: bought });
      missing -= bought;
    }
    if (missing > 0) return;
  }
  return { purchases, cost: costOf(purchases) };
}

/** All offers for coins, cheapest first. */
function offersOf(code: string): Purchase[] {
  const price = foodCatalogue.byCode.get(code)?.buy;
  const counter = price ? [{ code, count: Number.POSITIVE_INFINITY, price }] : [];
  const stalls = (STALLS.d ?? []).filter(
    (stall) => stall.code === code && stall.currency === 'coins' && !stall.mine,
  );
  const offers = [
    ...counter,
    ...stalls.map((stall) => ({ code, count: stall.qty, price: stall.price, stall })),
  ];
  return offers.sort((one, other) => one.price - other.price);
}

/** Buys all of it for coins, or nothing. Updates the screen at once. */
export function buyFood(...purchases: Purchase[]) {
  const food: Foods = {};
  for (const { code, count } of purchases) food[code] = (food[code] ?? 0) + count;
  if (purchases.some(({ count, stall }) => stall && stall.qty < count)) return false;
  if (!exchange({ gives: food, coins: -costOf(purchases) })) return false;
  for (const { code, count, stall } of purchases) {
    if (stall) {
      stall.qty -= count;
      void tap('empire_shop_buy', { p_id: stall.id, p_qty: count });
    } else void tap('empire_food_buy', { p_code: code, p_qty: count });
  }
  return true;
}

function costOf(purchases: Purchase[]) {
  return purchases.reduce((sum, { count, price }) => sum + count * price, 0);
}

/** Sells to the city's counter. Updates the screen at once. */
export function sellFood(code: string, count: number) {
  const coins = count * (foodCatalogue.byCode.get(code)?.sell ?? 0);
  if (!exchange({ takes: { [code]: count }, coins })) return 0;
  void tap('empire_food_sell', { p_code: code, p_qty: count });
  return coins;
}
