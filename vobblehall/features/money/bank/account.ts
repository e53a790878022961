import { rpc } from '../../../core/backend.ts';
import { answerFor } from '../../../panel/answers.ts';

export const BANK = answerFor('bank', () => rpc('empire_bank_me'), { fresh: 20_000, withCity: true });
