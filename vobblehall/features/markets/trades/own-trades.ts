import { rpc } from '../../../core/backend.ts';
import { answerFor } from '../../../panel/answers.ts';

export const ownTrades = answerFor('trades', () => rpc('empire_trade_list'), { follows: ['dealings'] });
