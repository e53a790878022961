/*
 * Turns the state of the order ticket into one line of advice, as a list of plain and bold pieces
 * that the caller can draw or join. The order type is looked at first and the action second, which
 * leads to one of four builders. These only read the order they are given, so the text can be
 * rebuilt at each change. Prices and amounts that are still missing give dots or a short notice
 * instead of a calculation.
 */
import type { DeskAction, DeskPosition } from '../../../../../records/trading/desk.ts';
import { lab } from '../../../../core/page/prices.ts';
import { pct, pts, sgn, usd } from '../../../../shared/format.ts';
import { signed } from '../../points.ts';
import type { OrderType } from '../account.ts';

/** The content of the order ticket. Missing or invalid numbers are 0. */
export interface Order {
  act: DeskAction;
  type: OrderType;
  sym: string;
  /** Points to invest, or units to close. */
  amount: number;
  /**
   * The price at which a limit, stop or tp order runs. Market orders don't use it.
   */
  trigger: number;
  /**
   * With 0, the market hints say that there is no price yet.
   */
  price: number;
  cash: number;
  /** The player's position in this asset, on the side that the order affects. */
  position: Pick<DeskPosition, 'qty' | 'avg_price'> | undefined;
}

/** Plain texts, and bold ones with their colour. */
export type Words = (string | [bold: string, classes?: string])[];

/**
 * Shared with missingIn, so that the hint and the refusal to send use the same words.
 */
export const MISTYPED = 'Write a number, like 1,500.';

export function hintFor(order: Order): Words {
  // The type decides before the action does, so a limit order is worded as a buy whatever the
  // action is.
  if (order.type === 'limit') return limitHint(order);
  if (order.type !== 'market') return closingHint(order);
  return order.act === 'buy' || order.act === 'short' ? openingHint(order) : resultHint(order);
}

function limitHint({ amount, trigger, sym }: Order): Words {
  return [
    'Buys ',
    [`${amount > 0 ? pts(amount) : '…'} points`],
    ` of ${lab(sym)} automatically when the price drops to `,
    [priceOrDots(trigger)],
    ' or lower, also when you are offline.',
  ];
}

function closingHint({ type, trigger, sym, position }: Order): Words {
  if (!position) return [`You need a ${lab(sym)} position first.`];
  const moves = type === 'stop' ? 'drops' : 'rises';
  return [`Sells your whole ${lab(sym)} position when the price ${moves} to `, [priceOrDots(trigger)], '.'];
}

function priceOrDots(price: number) {
  return price > 0 ? usd(price) : '$…';
}

function openingHint({ act, amount, price, cash, sym }: Order): Words {
  // Has to come before the division by the price below.
  if (!price) return ['No price yet.'];
  // Spending exactly all the cash is allowed. NaN fails this comparison and the next one, so the
  // line then shows the available cash.
  if (amount > cash) return [[`More than your ${pts(cash)} points cash.`, 'dn']];
  const words: Words =
    amount > 0
      ? [
          '≈ ',
          [`${units(amount / price)} ${lab(sym)}`],
          ` at ${usd(price)} · cash after: `,
          [pts(cash - amount)],
        ]
      : ['Cash available: ', [`${pts(cash)} points`]];
  if (act === 'short') words.push('. You win when the price drops. You can never lose more than you put in.');
  return words;
}

function resultHint({ act, amount, price, sym, position }: Order): Words {
  const isLong = act === 'sell';
  if (!position) return [`You have no ${isLong ? 'long' : 'short'} ${lab(sym)} position.`];
  if (!price) return ['No price yet.'];
  // NaN is not above 0, so without this line a mistyped amount would read as closing the whole
  // position.
  if (Number.isNaN(amount)) return [MISTYPED];
  const { qty, avg_price } = position;
  // Asking for 99 of 10 units closes 10, and no amount closes all of them.
  const closed = amount > 0 ? Math.min(amount, qty) : qty;
  // A loss stops at the whole stake. A short from 16 at a price of 50 gives (16 - 50) / 16 =
  // -2.125, which becomes -1.
  const result = Math.max(-1, (isLong ? price - avg_price : avg_price - price) / avg_price);
  // The result applies to what the closed units cost: 3 × 16 × 0.25 = 12 points.
  const gain = closed * avg_price * result;
  return [
    'You have ',
    [`${units(qty)} ${lab(sym)}`],
    ` · closing ${amount > 0 ? units(closed) : 'all'} · result `,
    [`${pct(100 * result)} (${signed(gain)} points)`, sgn(result)],
  ];
}

/** Formats a quantity with five significant digits. */
export function units(quantity: number) {
  // Setting both limits to five keeps trailing zeros, so 250 becomes 250.00 and 3 becomes 3.0000.
  const digits = { minimumSignificantDigits: 5, maximumSignificantDigits: 5 };
  return quantity.toLocaleString('en-US', digits);
}
