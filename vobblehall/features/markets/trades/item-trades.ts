import type { ItemTrades } from '../../../../records/markets/trades.ts';
import { keptAnswer } from '../bids/kept-answer.ts';

/** The player's trades of furniture, as the server told them last. */
export const itemTrades = keptAnswer<ItemTrades>('storage', 'empire_trades_me', {
  wait: 'Loading your trades…',
});
