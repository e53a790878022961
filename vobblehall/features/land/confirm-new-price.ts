import { textOf } from '../../core/errors.ts';
import { coins } from '../../panel/coins.ts';
import { ask } from '../../shared/ask.ts';

/** If the price of land has risen meanwhile, asks the player to confirm the new one. For `zezoAct`. */
export function confirmNewPrice<Order>(order: Order, priceOf: () => Promise<number>) {
  return async (refusal: unknown) => {
    if (textOf(refusal) !== 'price_changed') return null;
    const p_price = await priceOf().catch(() => null);
    if (p_price === null) return null;
    const title = `It now costs ${coins(p_price)}. Buy it?`;
    return (await ask({ title, yes: 'Buy', besideMap: true })) ? { ...order, p_price } : null;
  };
}
