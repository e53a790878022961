import type { MeRecord } from '../../../../records/city.ts';
import { v3Btn, v3Head } from '../../../panel/kit.ts';
import { showScreen, V3P } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { buttonRow } from '../../land/card.ts';
import { lmGo } from '../../land/landmarks/way-there.ts';
import { BANK, readBank } from './account.ts';
import { showCashLoan } from './cash-loan.ts';
import { showMortgages } from './mortgages.ts';

const FRESH = 20_000;

/** What the player owes the bank, and what it would lend. */
export function screen(body: HTMLElement, me: MeRecord) {
  v3Head(body, '🏦 Korl Zezo Bank', 'Borrow coins or buy a home with a mortgage');
  if (Date.now() - BANK.at > FRESH) readBank();
  if (BANK.d) {
    showCashLoan(body, BANK.d, me);
    showMortgages(body, BANK.d, me);
  } else body.append(el('p', 'cnone', BANK.failure ?? 'Opening the bank…'));
  const row = buttonRow(body);
  v3Btn(row, '📍 Show the bank on the map', () => lmGo('citybank'), 'ghost');
  if (V3P.earn) v3Btn(row, '🪙 Savings', () => showScreen('earn'), 'ghost');
}
