/** The counter of the Market Hall buys nearly everything, and sells the basics. */
import { int, need, proc, text } from '../../define.ts';
import { foodOf, moveFood } from './pantry.ts';

/** Pieces per order. */
const MAX_PIECES = 10_000;
const order = { p_code: text, p_qty: int };

export const empire_food_sell = proc(order, async (call, { p_code: code, p_qty: pieces }) => {
  const me = await call.me();
  need(pieces > 0 && pieces <= MAX_PIECES, 'bad_qty');
  const amount = pieces * foodOf(code).sell;
  need(amount, 'bad_code');
  await moveFood(call, me.id, { [code]: -pieces });
  await call.pay(me.id, amount, 'food sold');
  return { amount };
});

export const empire_food_buy = proc(order, async (call, { p_code: code, p_qty: pieces }) => {
  const me = await call.me();
  need(pieces > 0 && pieces <= MAX_PIECES, 'bad_qty');
  const { buy } = foodOf(code);
  need(buy, 'bad_code');
  await call.pay(me.id, -pieces * buy, 'food');
  await moveFood(call, me.id, { [code]: pieces });
  return true;
});
