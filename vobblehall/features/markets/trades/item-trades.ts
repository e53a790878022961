import { rpc } from '../../../core/backend.ts';
import { answerFor } from '../../../panel/answers.ts';

/** The player's trades of furniture, as the server told them last. */
export const itemTrades = answerFor('storage', () => rpc('empire_trades_me'), { follows: ['dealings'] });
