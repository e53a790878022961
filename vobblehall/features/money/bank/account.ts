import { rpc } from '../../../core/backend.ts';
import { answerFor } from '../../../panel/answers.ts';

/** What the player owes the bank, and what it would lend. */
export const BANK = answerFor('bank', () => rpc('empire_bank_me'), { fresh: 20_000, withCity: true });
