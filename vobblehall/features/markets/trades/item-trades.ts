import { rpc } from '../../../core/backend.ts';
import { answerFor } from '../../../panel/answers.ts';

export const itemTrades = answerFor('storage', () => rpc('empire_trades_me'), { follows: ['dealings'] });
