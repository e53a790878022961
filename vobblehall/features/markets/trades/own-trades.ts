import { rpc } from '../../../core/backend.ts';
import { cachedAnswer } from '../../../panel/answers.ts';

export const ownTrades = cachedAnswer('trades', () => rpc('empire_trade_list'), { follows: ['dealings'] });
