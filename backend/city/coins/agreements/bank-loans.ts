/** What players owe the bank. */

import { loanOwed } from '../../../../records/money/bank.ts';
import { DAY } from '../../../../records/time.ts';
import { type Call, type Player, type Reading, recordPart } from '../../../define.ts';
import { coinsOf } from '../../savings.ts';

/** How long before its day a payment is announced. */
const NOTICE = 3 * DAY;

export interface Loan {
  id: number;
  player: string;
  /** The coins lent; or, on a home, what each week brings back. */
  amount: number;
  weeks: number;
  building: number | null;
  lent_at: Date;
  due_at: Date;
}

/** Whoever pays late, or whose bank opens late, owes no more than on the day. */
export function owedOf({ building, amount, weeks, lent_at, due_at }: Loan, now: Date) {
  if (building !== null) return amount * weeks;
  const until = Math.min(now.getTime(), due_at.getTime());
  return loanOwed(amount, (until - lent_at.getTime()) / DAY);
}

/** What the bank takes on the next day of a loan. */
export function nextPayment(loan: Loan) {
  return loan.building === null ? owedOf(loan, loan.due_at) : loan.amount;
}

/** Takes all that somebody owes the bank, also what isn't due yet, and tells how much that is. */
export async function callIn(call: Call, player: string) {
  const loans = await call.all<Loan>`delete from bank_loans where player = ${player} returning *`;
  const owed = loans.reduce((sum, loan) => sum + owedOf(loan, call.now), 0);
  if (owed) await call.charge(player, owed, 'bank loan');
  return owed;
}

/** What the bank takes within the next days, when a player has less than that, at the bank and with agents, too. */
async function dueSoon(call: Reading, me: Player) {
  const all = await call.all<Loan>`select * from bank_loans where player = ${me.id} order by due_at`;
  const loans = all.filter(({ due_at }) => due_at.getTime() <= call.now.getTime() + NOTICE);
  const [first] = loans;
  if (!first) return null;
  const coins = loans.reduce((sum, loan) => sum + nextPayment(loan), 0);
  return (await coinsOf(call, me)) < coins ? { at: first.due_at.toISOString(), coins } : null;
}

export const bankDue = recordPart(async (call, me) => ({ bank_due: await dueSoon(call, me) }));
