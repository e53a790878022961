/** Loans between members of a clan. */
import { INTERESTS, loanDue, MAX_LOAN_OFFERS, MIN_DONATION, TERMS } from '../../../records/clans/own-clan.ts';
import { DAY, WEEK } from '../../../records/time.ts';
import { offersSince } from '../../city/clans/own-clan.ts';
import { aboutLoan, collect, collectable, payLender, playerOf } from '../../city/coins/debts.ts';
import { recordFavours, recordHelp, whyNotAgree } from '../../city/coins/favours.ts';
import { inCoins } from '../../city/economy/amounts.ts';
import { deleteHelp } from '../../city/hall/homes.ts';
import { needSpareCoins, spareCoins } from '../../city/land/first-shop.ts';
import { needContact } from '../../city/players/contacts.ts';
import { inform } from '../../city/players/notices.ts';
import { recordRequest } from '../../city/players/request-limits.ts';
import { withdrawNotices } from '../../city/withdraw-notices.ts';
import {
  bool,
  type Call,
  coins,
  handle,
  int,
  need,
  type Player,
  proc,
  type Reading,
  Refused,
} from '../../define.ts';

interface Loan {
  id: number;
  lender: string;
  borrower: string;
  amount: number;
  interest_bps: number;
  term_days: number;
  due_at: Date | null;
}

/** Notifies one side of a loan, now or `at` a given time. */
function notify(
  call: Call,
  loan: number,
  { to, text, ...more }: { to: string; text: string; sender?: string; at?: Date; until?: Date },
) {
  return inform(call, [to], {
    about: aboutLoan(loan),
    text: `💰 ${text}`,
    screen: 'clan:loans',
    world: 0,
    ...more,
  });
}

/** Refuses loans that give one side too much. The interest is checked separately, as it is a gift from the borrower. */
async function needFairTerms(call: Reading, me: Player, other: Player, amount: number, interest: number) {
  const whyNot = (gain: number) => whyNotAgree(call, { player: me, gain }, { player: other, gain: -gain });
  const refusal = await whyNot(-amount);
  if (refusal) throw new Refused(refusal);
  need(!(await whyNot(interest)), 'interest_high');
}

export const empire_loan_offer = proc(
  { p_to: handle, p_amount: coins, p_interest_bps: int, p_days: int },
  async (call, { p_to, p_amount: amount, p_interest_bps: interest_bps, p_days: term_days }) => {
    const me = await call.me();
    need(me.clan, 'no_clan');
    const isUsual = INTERESTS.includes(interest_bps / 100) && TERMS.includes(term_days);
    need(isUsual && amount >= MIN_DONATION, 'bad_terms');
    const borrower = await call.one<Player>`select * from players where handle_key = ${p_to.toLowerCase()}`;
    need(borrower?.clan === me.clan, 'not_in_your_clan');
    need(borrower.id !== me.id, 'not_yourself');
    await needContact(call, me, borrower);
    const open = await call.all`select id from loans where lender = ${me.id} and status = 'offered'
      and offered_at > ${offersSince(call)}`;
    need(open.length < MAX_LOAN_OFFERS, 'too_many_offers');
    await needSpareCoins(call, me, amount);
    await needFairTerms(call, me, borrower, amount, loanDue({ amount, interest_bps }) - amount);
    await recordRequest(call, { kind: 'for a loan', asker: me.id, asked: borrower.id });
    const offer = await call.one<{ id: number }>`
      insert into loans (lender, borrower, amount, interest_bps, term_days, offered_at)
      values (${me.id}, ${borrower.id}, ${amount}, ${interest_bps}, ${term_days}, ${call.now}) returning id`;
    const text = `${me.handle} offers to lend you ${inCoins(amount)}`;
    const until = new Date(call.now.getTime() + WEEK);
    await notify(call, offer?.id ?? 0, { to: borrower.id, sender: me.id, text, until });
    return true;
  },
);

async function accept(call: Call, me: Player, { id, lender: lenderId, amount, ...terms }: Loan) {
  const lender = await playerOf(call, lenderId);
  need((await spareCoins(call, lender)) >= amount, 'lender_short');
  await needFairTerms(call, me, lender, -amount, amount - loanDue({ amount, ...terms }));
  await recordFavours(call, { player: me, gain: amount }, { player: lender, gain: -amount });
  const due = new Date(call.now.getTime() + terms.term_days * DAY);
  await recordHelp(call, lender, me, amount, { id, due });
  await call.pay(lenderId, -amount, 'loan');
  await call.pay(me.id, amount, 'loan');
  await call.all`update loans set status = 'active', due_at = ${due} where id = ${id}`;
  await withdrawNotices(call, aboutLoan(id));
  const owed = inCoins(loanDue({ amount, ...terms }));
  await notify(call, id, { to: lenderId, text: `${me.handle} has taken your loan of ${inCoins(amount)}` });
  await notify(call, id, {
    to: lenderId,
    text: `${me.handle} owes you ${owed} · you can collect them now`,
    at: due,
  });
  await notify(call, id, { to: me.id, text: `You owe ${lender.handle} ${owed} · repay them now`, at: due });
}

/** The borrower accepts or declines an offer, or the lender withdraws it. */
export const empire_loan_answer = proc({ p_id: int, p_accept: bool }, async (call, { p_id, p_accept }) => {
  const me = await call.me();
  const offer = await call.one<Loan>`select * from loans where id = ${p_id} and status = 'offered'
    and offered_at > ${offersSince(call)} and (borrower = ${me.id} or (lender = ${me.id} and not ${p_accept}::boolean))`;
  need(offer, 'no_offer');
  const { id, lender, amount } = offer;
  if (p_accept) await accept(call, me, offer);
  else await close(call, offer, lender === me.id ? 'cancelled' : 'declined');
  const text = `${me.handle} declined your loan of ${inCoins(amount)}`;
  if (!p_accept && lender !== me.id) await notify(call, id, { to: lender, text });
  return true;
});

async function close(call: Call, { id }: Loan, status: string, owed = 0) {
  await withdrawNotices(call, aboutLoan(id));
  await deleteHelp(call, id);
  await call.all`update loans set status = ${status}, owed = ${owed}, closed_at = ${call.now} where id = ${id}`;
}

/** Borrowers can repay at any time. Lenders can collect a due loan, and wait for what the borrower lacks. */
export const empire_loan_close = proc({ p_id: int }, async (call, { p_id }) => {
  const me = await call.me();
  const loan = await call.one<Loan>`select * from loans where id = ${p_id} and status = 'active'
    and ${me.id} in (lender, borrower)`;
  need(loan, 'no_loan');
  const due = loanDue(loan);
  if (loan.borrower === me.id) {
    await call.pay(me.id, -due, 'loan repaid');
    await payLender(call, await playerOf(call, loan.lender), me, due, 'loan repaid');
    await close(call, loan, 'repaid');
    const text = `${me.handle} has repaid your loan: +${inCoins(due)}`;
    await notify(call, p_id, { to: loan.lender, text });
    return { paid: due, owed: 0 };
  }
  need(loan.due_at && loan.due_at <= call.now, 'not_yet');
  const borrower = await playerOf(call, loan.borrower);
  const amount = await collectable(call, me, borrower, due);
  need(amount, 'in_debt');
  const owed = await collect(call, me, borrower, amount);
  // What a lender in debt can't receive yet remains a loan.
  if (amount === due) await close(call, loan, 'collected', owed);
  else await call.all`update loans set amount = ${due - amount}, interest_bps = 0 where id = ${p_id}`;
  const text = `${me.handle} has collected the ${inCoins(amount)} that you owed`;
  await notify(call, p_id, { to: loan.borrower, text });
  return { paid: amount - owed, owed };
});
