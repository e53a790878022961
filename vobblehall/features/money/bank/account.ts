import { rpc } from '../../../core/backend.ts';
import { cachedAnswer } from '../../../panel/answers.ts';

export const BANK = cachedAnswer('bank', () => rpc('empire_bank_me'), { fresh: 20_000, withCity: true });
