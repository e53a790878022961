import { rpc } from '../../../core/backend.ts';
import { answerFor } from '../../../panel/answers.ts';

/** The player's trades of plots, as the server told them last. */
export const ownTrades = answerFor('trades', () => rpc('empire_trade_list'), { follows: ['dealings'] });
