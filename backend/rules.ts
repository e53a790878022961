import type { Rules } from './define.ts';
import * as endings from './endings.ts';
import * as ledger from './ledger.ts';
import * as rentBonuses from './rent-bonuses.ts';

/** What features add to the rules of others, a list for each kind. */
export const rules: Rules = {
  rentBonuses,
  endings,
  ledger: Object.assign({}, ...Object.values(ledger)),
};
