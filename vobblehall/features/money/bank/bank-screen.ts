import type { MeRecord } from '../../../../records/city.ts';
import type { BankInfo } from '../../../../records/money/bank.ts';
import { v3Btn, v3Head } from '../../../panel/kit.ts';
import { showScreen, V3P } from '../../../panel/screens.ts';
import { followPart } from '../../../panel/scrolling/scroll-into-view.ts';
import { buttonRow } from '../../land/card.ts';
import { lmGo } from '../../land/landmarks/go-to-landmark.ts';
import { BANK } from './account.ts';
import { showCashLoan } from './cash-loan.ts';
import { showMortgages } from './mortgages.ts';

export function screen(body: HTMLElement, me: MeRecord) {
  v3Head(body, '🏦 Korl Zezo Bank', 'Borrow coins or buy a home with a mortgage');
  v3Btn(body, '📍 Show the bank on the map', () => lmGo('citybank'), 'ghost');
  const show = (bank: BankInfo) => {
    showCashLoan(body, bank, me);
    showMortgages(body, bank);
  };
  BANK.show(body, show, 'Opening the bank…');
  const toSavings = () => {
    showScreen('earn');
    followPart('.csavings');
  };
  if (V3P.earn) v3Btn(buttonRow(body), '🪙 Savings', toSavings, 'ghost');
}
