/** Checks whether the player can pay, before any question. Otherwise, players would agree and be refused. */
import { verified } from '../../../core/player.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { ask, type Question } from '../../../shared/ask.ts';
import { uncollectedRent } from '../building-rules.ts';
import { spendable } from './first-shop.ts';

/**
 * Returns the error code if the player can't pay a price. Coins reserved for a first shop only count if it is for one.
 * Uncollected rent in a `shop` counts for changes to it. While the balance isn't known, the server decides.
 */
export function whyNotPay(price: number, isForShop = false, shop?: Plot) {
  if (!verified()) return 'sign_in';
  if (!ZEZO.me) return false;
  const balance = ZEZO.me.balance + (shop ? uncollectedRent(shop) : 0);
  if (balance < 0) return 'in_debt';
  if (balance < price) return 'no_coins';
  return !isForShop && price > Math.max(0, spendable({ ...ZEZO.me, balance })) && 'first_shop';
}

/** The same for a single plot. Players can always pay for their first one, as coins in the bank count, too. */
export function whyNotPayPlot(price: number) {
  return whyNotPay(ZEZO.me?.tiles ? price : 0);
}

/** Asks the player to confirm a payment, or explains why they can't pay. */
export async function confirmPayment(price: number, question: Question, isForShop = false) {
  const refusal = whyNotPay(price, isForShop);
  if (refusal) refuse(refusal);
  return !refusal && ask(question);
}
