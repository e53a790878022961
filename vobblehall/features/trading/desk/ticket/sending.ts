/*
 * Checks an order, sends it to the backend and words the answer. Callers ask missingIn first,
 * since sendOrder itself checks nothing. Market orders go through trade and come back as a fill
 * with price and result, while the other types are only placed and get a fixed confirmation.
 * Closing a position also sets off the sounds and the bonus message, and showChanges then starts
 * the reloads.
 */
import { type DeskAction, type DeskFill, MIN_POINTS } from '../../../../../records/trading/desk.ts';
import { once } from '../../../../core/backend.ts';
import { toast } from '../../../../core/message.ts';
import { loadFeed, refreshDesk } from '../../../../core/page/page-calls.ts';
import { lab } from '../../../../core/page/prices.ts';
import { bell } from '../../../../core/sounds.ts';
import { pct, pts, usd } from '../../../../shared/format.ts';
import { signed } from '../../points.ts';
import { readDeskPrices } from '../../prices.ts';
import { celebrate } from '../../result-sounds.ts';
import { player } from '../../who-plays.ts';
import type { OrderType } from '../account.ts';
import { markStale } from '../reading.ts';
import { MISTYPED, type Order, units } from './hint.ts';

/**
 * Translates the ticket's order types into the kinds that the backend call takes. Market orders
 * have no entry, because they use another call.
 */
const kinds = { limit: 'limit_buy', stop: 'stop_loss', tp: 'take_profit' } as const;
const done = { buy: 'Bought', short: 'Shorted', sell: 'Sold', cover: 'Covered' };

export function isOpening(act: DeskAction) {
  return act === 'buy' || act === 'short';
}

/** These orders always close the whole position, so they need no amount. */
export function isForAll(type: OrderType) {
  return type === 'stop' || type === 'tp';
}

/** Returns what the player still has to fill in. */
export function missingIn({ act, type, amount, trigger }: Order) {
  // Comes first, so that a mistyped amount isn't reported as one below the minimum.
  if (Number.isNaN(amount) && !isForAll(type)) return MISTYPED;
  // Written as a negation so that NaN is refused along with 0 and negative prices.
  if (type !== 'market' && !(trigger > 0)) return 'Add the price for your order.';
  // Only opening orders have a minimum. When selling or covering, an amount of 0 passes and means
  // the whole position.
  if (isOpening(act) && !(amount >= MIN_POINTS)) return `The minimum order is ${MIN_POINTS} points.`;
}

/** Sends the order, and returns a text about the result. */
export async function sendOrder({ act, type, sym, amount, trigger }: Order) {
  if (type === 'market') {
    const fill = await trade(sym, act, amount);
    return isOpening(act) ? openedText(sym, act, fill) : closedText(sym, act, fill);
  }
  // The action isn't sent, since the kind alone says what to do. Stop and tp orders send null as
  // their amount, as they close everything.
  await once('desk_order', {
    ...player(),
    p_symbol: sym,
    p_kind: kinds[type],
    p_trigger: trigger,
    p_amount: type === 'limit' ? amount : null,
  });
  return 'Order placed. It runs automatically, also when you are offline.';
}

/** Reloads prices, the account and the trading floor after a trade. */
export function showChanges() {
  // Nothing here is awaited, so the caller goes on while the new data is still loading.
  markStale();
  readDeskPrices();
  refreshDesk();
  loadFeed();
}

/** Trades at once. Without an amount, closes the whole position. */
export async function trade(p_symbol: string, p_action: DeskAction, amount = 0) {
  // Zero, negative numbers and NaN all become null, which for a closing trade stands for the whole
  // position.
  const some = amount > 0 ? amount : null;
  // Opening trades count in points and closing ones in units. Buying for 5000 sends p_amount 5000,
  // while selling 3 sends p_qty 3, each with null for the other.
  const parts = isOpening(p_action) ? { p_amount: some, p_qty: null } : { p_amount: null, p_qty: some };
  return once('desk_trade', { ...player(), p_symbol, p_action, ...parts });
}

function openedText(symbol: string, act: DeskAction, { qty, price, amount, copied }: DeskFill) {
  const text = `${done[act]} ${units(qty)} ${lab(symbol)} at ${usd(price)} for ${pts(amount)} points.`;
  // Without copies nothing is added. One copy gives "1 follower", two give "2 followers".
  return copied ? `${text} Copied to ${copied} follower${copied > 1 ? 's' : ''}.` : text;
}

function closedText(symbol: string, act: DeskAction, fill: DeskFill) {
  const { price, pnl, pnl_pct, bonus } = fill;
  // A fill without a result counts as 0 here.
  celebrate(pnl ?? 0, pnl_pct ?? 0);
  ringBonus(fill);
  const text = `${done[act]} ${lab(symbol)} at ${usd(price)}: ${pct(pnl_pct)} (${signed(pnl ?? 0)} points)`;
  return bonus > 0 ? `${text} + ${pts(bonus)} opening bell bonus.` : `${text}.`;
}

function ringBonus({ bonus }: DeskFill) {
  if (!(bonus > 0)) return;
  // The delay starts the bell 200 ms after the sounds for the result were requested.
  setTimeout(bell, 200);
  toast(`🔔 Opening bell bonus: +${pts(bonus)} extra points!`);
}
