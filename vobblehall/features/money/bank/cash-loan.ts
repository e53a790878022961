import type { MeRecord } from '../../../../records/city.ts';
import { type BankInfo, type CashLoan, LOAN_SHARE, LOANS, loanOwed } from '../../../../records/money/bank.ts';
import { percent } from '../../../../records/text.ts';
import { confetti } from '../../../core/confetti.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { coins } from '../../../panel/coins.ts';
import { disableFor } from '../../../panel/disabled-button.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { kv } from '../../../panel/label-row.ts';
import { ask } from '../../../shared/ask.ts';
import { el } from '../../../shared/elements.ts';
import { fmtDate } from '../../../shared/format.ts';
import { whyNotPay } from '../../land/new-land/paying.ts';
import { BANK } from './account.ts';

/** The slider's value, kept when the panel is rebuilt. */
let chosen = 0;

export function showCashLoan(body: HTMLElement, bank: BankInfo, me: MeRecord) {
  const box = v3Box(body, '💰 Borrow coins', 'awning');
  const loan = bank.loans.find(({ kind }) => kind === 'cash') as CashLoan | undefined;
  if (loan) return showOpen(box, loan);
  kv(box, 'Limit', coins(bank.limit), 'gold');
  const terms = `Interest: ${bank.cash_rate}% per started week. You have ${LOANS.days} days; after that the bank takes it back from your balance automatically. You can borrow up to ${percent(LOAN_SHARE)} of your empire value.`;
  box.append(el('p', null, terms));
  if (me.balance < 0) box.append(el('p', 'dn', cErr('in_debt')));
  else offer(box, bank, me);
}

function showOpen(box: HTMLElement, { id, principal, owed, due_at }: CashLoan) {
  kv(box, 'To pay back now', coins(owed), 'gold');
  const text = `You have a loan of ${coins(principal)}. The bank collects it automatically on ${fmtDate(due_at)}.`;
  box.append(el('p', null, text));
  const payBack = async (button: HTMLButtonElement) => {
    if (!(await ask({ title: `Pay back ${coins(owed)} now?`, yes: 'Pay back' }))) return;
    const onSuccess = ({ paid }: { paid: number }) => {
      void BANK.read();
      return `🏦 Loan paid back: ${coins(paid)}`;
    };
    await zezoAct('empire_bank_repay', { p_id: id }, onSuccess, button);
  };
  disableFor(v3Btn(box, `Pay back ${coins(owed)}`, payBack), whyNotPay(owed));
}

/** Returns the code of the refusal if the player can't borrow coins. */
export function whyNotBorrow({ free }: BankInfo, { balance }: MeRecord) {
  if (balance < 0) return 'in_debt';
  return free < LOANS.step && 'loan_limit';
}

function offer(box: HTMLElement, bank: BankInfo, me: MeRecord) {
  const { free, cash_rate } = bank;
  const { step, days } = LOANS;
  const most = Math.max(step, free);
  const half = Math.round(free / 2 / step) * step;
  const start = Math.min(chosen || half, most);
  const field = el('label', 'cslide');
  const slider = el('input');
  Object.assign(slider, { type: 'range', min: step, max: most, step, value: Math.max(step, start) });
  slider.ariaLabel = 'Coins to borrow';
  const amount = el('output');
  field.append(slider, amount);
  const cost = el('small');
  box.append(field, cost);
  const borrow = async (button: HTMLButtonElement) => {
    const p_amount = slider.valueAsNumber;
    const title = `Borrow ${coins(p_amount)} from the Zezo Bank?`;
    const text = `${cash_rate}% interest per week, paid back within ${days} days.`;
    if (!(await ask({ title, text, yes: 'Borrow' }))) return;
    const onSuccess = (loan: { amount: number }) => {
      void BANK.read();
      return `🏦 ${coins(loan.amount)} added to your balance`;
    };
    if (!(await zezoAct('empire_bank_borrow', { p_amount }, onSuccess, button))) return;
    chosen = 0;
    confetti();
  };
  const button = v3Btn(box, '', borrow);
  disableFor(button, whyNotBorrow(bank, me));
  const updateAmount = () => {
    const borrowed = slider.valueAsNumber;
    slider.style.setProperty('--done', String((borrowed - step) / Math.max(step, most - step)));
    amount.textContent = coins(borrowed);
    const [one, two] = [loanOwed(borrowed, 7), loanOwed(borrowed, 14)];
    cost.textContent = `Pay back ${coins(one)} within a week, or ${coins(two)} in two weeks.`;
    button.textContent = `Borrow ${coins(borrowed)}`;
  };
  slider.oninput = () => {
    chosen = slider.valueAsNumber;
    updateAmount();
  };
  updateAmount();
}
