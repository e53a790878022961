import { rpc } from '../../../core/backend.ts';
import { cachedAnswer } from '../../../panel/answers.ts';

export const itemTrades = cachedAnswer('storage', () => rpc('empire_trades_me'), { follows: ['dealings'] });
