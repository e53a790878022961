/** What the player can pay for now. Every price goes by this before any question: else players agree, and are refused. */
import { verified } from '../../../core/player.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { ask, type Question } from '../../../shared/ask.ts';
import { waitingIn } from '../building-rules.ts';
import { spendable } from './first-shop.ts';

/**
 * What keeps the player from paying so many coins, by the code of its refusal. Those that are kept for a first shop may
 * only go into one. For what changes a `shop` of theirs, the rent that waits in it pays, too. While the player's coins
 * aren't known, the server says whether they are enough.
 */
export function whyNotPay(price: number, isForShop = false, shop?: Plot) {
  if (!verified()) return 'sign_in';
  if (!ZEZO.me) return false;
  const balance = ZEZO.me.balance + (shop ? waitingIn(shop) : 0);
  if (balance < 0) return 'in_debt';
  if (balance < price) return 'no_coins';
  return !isForShop && price > Math.max(0, spendable({ ...ZEZO.me, balance })) && 'first_shop';
}

/** The same for a single plot. There is always enough for a first one, at the bank if not in the purse. */
export function whyNotPayPlot(price: number) {
  return whyNotPay(ZEZO.me?.tiles ? price : 0);
}

/** Asks whether to pay so many coins. Whoever can't is told why in its place. */
export async function askToPay(price: number, question: Question, isForShop = false) {
  const refusal = whyNotPay(price, isForShop);
  if (refusal) refuse(refusal);
  return !refusal && ask(question);
}
