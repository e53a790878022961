/**
 * How the city keeps the Zezo Exchange alive: it sells new shares and always takes some back, so that nobody has to wait
 * for another player.
 *
 * What it asks follows the company's business. What it gives never moves, and is less than it has ever asked. So its
 * purse always holds enough for every share that is out, and no trade among friends, no pumped business and no waiting
 * takes $KORL out of it that wasn't paid in for the same shares.
 */

import { exchangeRules, newSharesFor } from '../../../../records/agents/zezo-exchange.ts';

/** The city keeps 95 % of what it is paid; this part of the first price stays in the purse for each share sold. */
const GIVES = 0.94;
/** How much dearer a new share is when business could not be better. */
const MOST_MORE = 0.3;

/** From 0 for half of the usual income to 1 for twice of it. Usual is the average of the last four weeks. */
export function liveliness(thisWeek: number, usualWeek: number) {
  if (usualWeek <= 0) return 0;
  return Math.min(1, Math.max(0, (thisWeek / usualWeek - 0.5) / 1.5));
}

/** What a new share costs, in $KORL. */
export function cityAsks(first: number, lively: number) {
  return Math.round(100 * first * (1 + MOST_MORE * lively)) / 100;
}

/** How lively business is, by what the city asks. */
export function livelinessBy(first: number, asks: number) {
  return Math.min(1, Math.max(0, (asks / first - 1) / MOST_MORE));
}

/** What the city gives for one, before the 5 % that every seller pays. */
export function cityGives(first: number) {
  return Math.round(100 * first * GIVES) / 100;
}

/** What neighbours think a share is worth, as parts of the first price, and how much more they ask than they give. */
const THINK = { least: 0.96, most: 0.99, more: 0.005 };

/**
 * What a neighbour gives and asks, from 0 for the gloomiest to 1. However long somebody waits between, what they have
 * paid a neighbour or the city for a share is more than another neighbour gives for it after the fee.
 */
export function neighboursPrices(first: number, hope: number) {
  const worth = THINK.least + (THINK.most - THINK.least) * hope;
  return {
    buy_below: Math.round(100 * first * worth) / 100,
    sell_above: Math.round(100 * first * (worth + THINK.more)) / 100,
  };
}

/** How many new shares somebody may buy now. */
export function mayBuyNew({
  left,
  shares,
  owned,
  today,
}: Record<'left' | 'shares' | 'owned' | 'today', number>) {
  return Math.max(0, Math.min(newSharesFor(owned, { float: left, shares }), exchangeRules.aDay - today));
}

/** What has to stay in the purse while so many shares of a company are out. The rest is the treasury's. */
export function mustKeep(first: number, out: number) {
  return out * cityGives(first);
}
