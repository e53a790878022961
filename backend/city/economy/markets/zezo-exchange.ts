/**
 * The city sells new shares and always buys some back, so players don't have to wait for each other.
 * Its selling price follows the company's business. Its buying price never changes, and is below every selling price.
 * So the reserve always covers all shares, and players can't make a profit from it.
 */

import { exchangeRules, newSharesFor } from '../../../../records/agents/zezo-exchange.ts';

/** A fraction of the first price, kept in the reserve for each share. The city gets 95 % of what players pay. */
const BUYBACK_SHARE = 0.94;
/** The highest markup on a new share. */
const MAX_MARKUP = 0.3;

/** From 0, for half of the usual income, to 1, for twice as much. Usual is the average of the last four weeks. */
export function liveliness(thisWeek: number, usualWeek: number) {
  if (usualWeek <= 0) return 0;
  return Math.min(1, Math.max(0, (thisWeek / usualWeek - 0.5) / 1.5));
}

/** The price of a new share in $KORL. */
export function sellingPrice(first: number, liveliness: number) {
  return Math.round(100 * first * (1 + MAX_MARKUP * liveliness)) / 100;
}

/** The inverse of `sellingPrice`. */
export function livelinessBy(first: number, price: number) {
  return Math.min(1, Math.max(0, (price / first - 1) / MAX_MARKUP));
}

/** The city's buying price, before the seller's fee of 5 %. */
export function buyingPrice(first: number) {
  return Math.round(100 * first * BUYBACK_SHARE) / 100;
}

/** The worth of a share to AI players, as fractions of the first price, and the gap between their two prices. */
const AI_PRICES = { least: 0.96, most: 0.99, more: 0.005 };

/** `priceLevel` goes from 0 to 1. After the fee, reselling a share to the city or an AI player never brings a profit. */
export function neighboursPrices(first: number, priceLevel: number) {
  const worth = AI_PRICES.least + (AI_PRICES.most - AI_PRICES.least) * priceLevel;
  return {
    buy_below: Math.round(100 * first * worth) / 100,
    sell_above: Math.round(100 * first * (worth + AI_PRICES.more)) / 100,
  };
}

export function maxNewShares({
  left,
  shares,
  owned,
  today,
}: Record<'left' | 'shares' | 'owned' | 'today', number>) {
  return Math.max(0, Math.min(newSharesFor(owned, { float: left, shares }), exchangeRules.aDay - today));
}

/** The reserve for `count` shares that players own. The rest belongs to the treasury. */
export function requiredReserve(first: number, count: number) {
  return count * buyingPrice(first);
}
