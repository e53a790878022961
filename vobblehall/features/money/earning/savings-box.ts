import { MAX_SAVED, MIN_SAVED, savingsRates } from '../../../../records/money/savings.ts';
import { rpc } from '../../../core/backend.ts';
import type { Answer, ArgumentsFor, Name } from '../../../core/procedures.ts';
import { amountField, emptyAmount } from '../../../panel/amount-field.ts';
import { cachedAnswer } from '../../../panel/answers.ts';
import { coins } from '../../../panel/coins.ts';
import { explained } from '../../../panel/explained.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { ask } from '../../../shared/ask.ts';
import { el, markMeaning } from '../../../shared/elements.ts';
import { pts, timeUntil } from '../../../shared/format.ts';
import { reportInvalidNumber } from '../../../shared/number-input.ts';
import { earnAct } from './earn-state.ts';
import { figuresOf } from './figures.ts';

const SAVINGS = cachedAnswer('earn', () => rpc('empire_savings_me'), { fresh: 15_000, withCity: true });

export function screen(part: HTMLElement) {
  const saved = SAVINGS.now();
  if (!saved) return;
  const { rate, wallet_perk, amount, interest, earned, next_at } = saved;
  const box = v3Box(part, '🏦 Savings account', 'csavings');
  const more = wallet_perk ? '' : ` With the KORL Tessel Wallet bonus you get ${savingsRates.wallet}% a day.`;
  const text = `Put coins away at the Korl Zezo Bank and earn ${rate}% interest per full day, up to ${pts(MAX_SAVED)} coins. Take them out any time. Saved coins do not count for your level: only property does.${more}`;
  box.append(el('small', null, `${rate}% a day${wallet_perk ? ' · Tessel Wallet' : ''}`));
  explained(box, 'savings', text);
  figuresOf(box, { Saved: amount, 'Interest ready': interest, 'Earned so far': earned });
  markMeaning(box, 'Saved', 'Saved up');
  const typed = amountField(box, 'Amount', { least: MIN_SAVED });
  v3Btn(box, 'Deposit', (button) => reportInvalidNumber(box) || deposit(typed(), button), 'ghost');
  if (interest) v3Btn(box, `Collect ${coins(interest)}`, collect, 'coin');
  if (amount) {
    v3Btn(box, 'Withdraw all', (button) => withdraw(amount, button), 'ghost');
    box.append(el('small', null, `Next interest in ${timeUntil(next_at)}.`));
  }
}

function act<N extends Name>(
  action: N,
  args: ArgumentsFor<N>,
  success: (answer: Answer<N>) => string,
  button: HTMLButtonElement,
) {
  const onSuccess = (answer: Answer<N>) => {
    void SAVINGS.read();
    return success(answer);
  };
  return earnAct(action, args, onSuccess, button);
}

function deposit(amount: number, button: HTMLButtonElement) {
  const onSuccess = (answer: { amount: number }) => {
    emptyAmount('Amount');
    return `🏦 Saved. Total in savings: ${coins(answer.amount)}`;
  };
  return act('empire_savings_deposit', { p_amount: amount }, onSuccess, button);
}

function collect(button: HTMLButtonElement) {
  const message = (answer: { interest_paid: number }) => `🏦 Interest +${pts(answer.interest_paid)} coins`;
  return act('empire_savings_collect', {}, message, button);
}

async function withdraw(amount: number, button: HTMLButtonElement) {
  if (!(await ask({ title: `Take ${coins(amount)} out of savings?`, yes: 'Take out' }))) return;
  const message = ({ withdrawn }: { withdrawn: number }) => `🏦 ${coins(withdrawn)} back in your wallet`;
  await act('empire_savings_withdraw', { p_amount: null }, message, button);
}
