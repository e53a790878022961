import { MAX_SAVED, MIN_SAVED, type SavingsMe, savingsRates } from '../../../records/money/savings.ts';
import { DAY } from '../../../records/time.ts';
import { recordAction } from '../../city/earning/doings.ts';
import { hasWalletPerk, payInterest, savingsOf, storeSavings, withdrawSavings } from '../../city/savings.ts';
import { coins, need, optional, proc, reads } from '../../define.ts';

export const empire_savings_me = reads({}, async (call): Promise<SavingsMe> => {
  const me = await call.me();
  const { amount, interest, earned, since } = await savingsOf(call, me.id);
  const wallet_perk = await hasWalletPerk(call, me.id);
  const next_at = new Date(since.getTime() + DAY).toISOString();
  return {
    rate: wallet_perk ? savingsRates.wallet : savingsRates.usual,
    wallet_perk,
    amount,
    interest,
    earned,
    next_at,
  };
});

export const empire_savings_deposit = proc({ p_amount: coins }, async (call, { p_amount }) => {
  const me = await call.me();
  need(p_amount >= MIN_SAVED, 'min_1000');
  const account = await savingsOf(call, me.id);
  const amount = account.amount + p_amount;
  need(amount <= MAX_SAVED, 'savings_max');
  await call.pay(me.id, -p_amount, 'savings');
  // The first deposit starts a new day. Later ones count from the next day on.
  await storeSavings(call, me.id, { ...account, amount, counted: account.amount ? account.counted : amount });
  await recordAction(call, me, 'saveCoins');
  return { amount };
});

export const empire_savings_collect = proc({}, async (call) => {
  const me = await call.me();
  const interest_paid = await payInterest(call, me.id);
  need(interest_paid, 'no_interest_yet');
  return { interest_paid };
});

export const empire_savings_withdraw = proc({ p_amount: optional(coins) }, async (call, { p_amount }) => {
  const me = await call.me();
  const withdrawn = await withdrawSavings(call, me.id, p_amount ?? MAX_SAVED);
  need(withdrawn, 'no_savings');
  return { withdrawn };
});
