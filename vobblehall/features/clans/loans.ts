import type { MeRecord } from '../../../records/city.ts';
import { INTERESTS, type Loan, loanDue, MIN_DONATION, TERMS } from '../../../records/clans/own-clan.ts';
import { rpc } from '../../core/backend.ts';
import type { Answer } from '../../core/procedures.ts';
import { myKey } from '../../map/plots/identity.ts';
import { ZEZO } from '../../map/state.ts';
import { zezoAct } from '../../map/sync/actions.ts';
import { refuse } from '../../map/sync/refusing.ts';
import { amountField, emptyAmount } from '../../panel/amount-field.ts';
import { cachedAnswer } from '../../panel/answers.ts';
import { coins } from '../../panel/coins.ts';
import { disableFor } from '../../panel/disabled-button.ts';
import { v3Box, v3Btn } from '../../panel/kit.ts';
import { stableOrder } from '../../panel/stable-order.ts';
import { cityNow } from '../../shared/city-clock.ts';
import { el } from '../../shared/elements.ts';
import { timeUntil } from '../../shared/format.ts';
import { reportInvalidNumber } from '../../shared/number-input.ts';
import { whyNotPay } from '../land/new-land/paying.ts';

export function showLoans(body: HTMLElement, { loans, clan }: MeRecord) {
  const box = v3Box(body, 'Loans', 'cloans');
  for (const loan of stableOrder('loans', loans, ({ id }) => id)) showLoan(box, loan);
  if (!loans.length) {
    const text = 'No loans. Help a clan member out of debt or fund their next tower, and earn interest.';
    box.append(el('p', null, text));
  }
  const others = clan?.members.filter(({ handle }) => handle.toLowerCase() !== myKey()) ?? [];
  if (others.length) offerForm(v3Box(body, 'Lend coins'), others);
}

function showLoan(box: HTMLElement, loan: Loan) {
  const { mine, borrower, lender, amount, interest_bps, term_days } = loan;
  const row = el('div', 'cloan');
  const title = mine ? `To ${borrower}` : `From ${lender}`;
  const terms = `${interest_bps / 100}% interest · ${term_days} days · `;
  const line = el('small', null, terms);
  const state = el('span', isOverdue(loan) ? 'dn' : null, stateOf(loan));
  line.append(state);
  row.append(el('b', null, title), el('em', null, coins(amount)), line);
  const buttons = el('div', 'crow');
  offerActions(buttons, loan);
  if (buttons.childElementCount) row.append(buttons);
  box.append(row);
}

function isOverdue({ status, due_at }: Loan) {
  return status === 'active' && due_at !== null && Date.parse(due_at) <= cityNow();
}

function stateOf(loan: Loan) {
  const { status, due_at, owed } = loan;
  if (isOverdue(loan)) return 'OVERDUE';
  if (status === 'active' && due_at) return `due in ${timeUntil(due_at)}`;
  return owed ? `${status}, ${coins(owed)} still to come` : status;
}

function offerActions(row: HTMLElement, loan: Loan) {
  const { id, mine, status } = loan;
  const due = loanDue(loan);
  const answer = (text: string, p_accept: boolean, message: string, classes?: string) =>
    v3Btn(
      row,
      text,
      (button) => zezoAct('empire_loan_answer', { p_id: id, p_accept }, message, button),
      classes,
    );
  const close = (text: string, message: (closed: Answer<'empire_loan_close'>) => string, classes: string) =>
    v3Btn(row, text, (button) => zezoAct('empire_loan_close', { p_id: id }, message, button), classes);
  if (status === 'offered' && mine) answer('Cancel', false, 'Offer cancelled', 'ghost');
  else if (status === 'offered') {
    answer('Accept', true, '💰 Loan received');
    answer('Decline', false, 'Declined', 'ghost');
  } else if (status === 'active' && !mine)
    disableFor(
      close(`Repay ${coins(due)}`, () => '✅ Loan repaid', 'ghost'),
      whyNotPay(due),
    );
  else if (isOverdue(loan)) close('Collect now', collectedText, 'coin');
}

/** Pays less than the debt if the borrower has too few coins. The rest follows automatically. */
function collectedText({ paid }: Answer<'empire_loan_close'>) {
  return paid
    ? `💰 Loan collected: +${coins(paid)}`
    : 'They have no coins right now. What they earn next comes to you.';
}

/** Keeps the player's input when the panel is rebuilt. */
const chosen = { to: '', interest: '10', days: '7' };

/** The most that the player can lend to the chosen member. */
const LIMIT = cachedAnswer('clan', async () => {
  const { to } = chosen;
  return { to, most: await rpc('empire_may_give', { p_to: to }) };
});

function offerForm(box: HTMLElement, members: { handle: string; zezo: boolean }[]) {
  const to = members.map(
    ({ handle, zezo }) => [handle, zezo ? handle : `${handle} (not in the city yet)`] as const,
  );
  choice(box, 'To', 'to', to);
  const amount = amountField(box, 'Amount', { least: MIN_DONATION });
  const terms = el('div', 'crow');
  choice(
    terms,
    'Interest',
    'interest',
    INTERESTS.map((share) => [String(share), `${share}% interest`] as const),
  );
  choice(
    terms,
    'Term',
    'days',
    TERMS.map((days) => [String(days), `${days} days`] as const),
  );
  box.append(terms);
  v3Btn(box, 'Offer loan', (button) => {
    if (reportInvalidNumber(box)) return;
    const offer = {
      p_to: chosen.to,
      p_amount: amount(),
      p_interest_bps: 100 * Number(chosen.interest),
      p_days: Number(chosen.days),
    };
    const refusal = whyNotPay(offer.p_amount);
    if (refusal) return refuse(refusal);
    const onSuccess = () => {
      emptyAmount('Amount');
      return `📨 Offer sent to ${offer.p_to}`;
    };
    return zezoAct('empire_loan_offer', offer, onSuccess, button);
  });
  const { to: member, most = null } = LIMIT.now() ?? {};
  // Below the button, so that it doesn't move.
  if (member === chosen.to && most !== null && most < (ZEZO.me?.balance ?? 0)) {
    const limit = `You can lend them up to ${coins(most)} now. It grows with the rent of you both.`;
    box.append(el('small', null, limit));
  }
  const note =
    'The borrower can repay any time. Once a loan is overdue the lender can collect it, even if that puts the borrower in debt.';
  box.append(el('small', null, note));
}

function choice(
  parent: HTMLElement,
  label: string,
  key: keyof typeof chosen,
  options: (readonly [value: string, text: string])[],
) {
  const field = el('label', 'cfield');
  const select = el('select');
  select.ariaLabel = label;
  for (const [value, text] of options) select.add(new Option(text, value));
  if (!options.some(([value]) => value === chosen[key])) chosen[key] = options[0]?.[0] ?? '';
  select.value = chosen[key];
  select.onchange = () => {
    chosen[key] = select.value;
    if (key === 'to') LIMIT.changed();
  };
  field.append(select);
  parent.append(field);
}
