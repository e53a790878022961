import type { PlotTrade } from '../../../../records/markets/trades.ts';
import { keptAnswer } from '../bids/kept-answer.ts';

/** The player's trades of plots, as the server told them last. */
export const ownTrades = keptAnswer<PlotTrade[]>('trades', 'empire_trade_list');
