import type { MeRecord } from '../../../../records/city.ts';
import { MORTGAGES } from '../../../../records/money/bank.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { ownEmpire } from '../../../panel/own-empire.ts';
import { showScreen, V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { el } from '../../../shared/elements.ts';
import { fmtDate, pts } from '../../../shared/format.ts';
import { homePlaces } from '../../home-screen/home.ts';

/** Warns players on Home if they can't afford the next payment to the bank. */
function warn(part: HTMLElement, { bank_due, balance }: MeRecord) {
  if (!bank_due || balance < 0) return;
  const box = v3Box(part, `🏦 The bank takes ${coins(bank_due.coins)} on ${fmtDate(bank_due.at)}`, 'warm');
  box.append(el('p', null, 'You have less than that. What is missing then becomes a debt.'));
  v3Btn(box, 'Open the bank', () => showScreen('bank'), 'ghost');
}

export function install() {
  Object.assign(CERR, REFUSALS);
  CG_IT.bank = {
    icon: '🏦',
    title: 'Zezo Bank',
    subtitle: 'Loans and mortgages',
    words: 'loan mortgage money',
    groups: { money: 10 },
    picture: 'bank',
  };
  V3P.bank = ownEmpire(whenOpened(() => import('./bank-screen.ts')));
  homePlaces.bank = warn;
}

const REFUSALS = {
  loan_open: 'Pay back your current loan first.',
  loan_limit: 'That is more than the bank lends you right now.',
  loan_gone: 'That loan is already closed.',
  mortgage_home: 'Mortgages are only for homes.',
  mortgage_small: `Mortgages are for homes of ${pts(MORTGAGES.least)} coins or more.`,
  mortgage_max: `You already have ${MORTGAGES.most} mortgages. Pay one off first.`,
  mortgaged: 'The bank still has a share in this home. Pay off the mortgage first, or sell it to the city.',
};
