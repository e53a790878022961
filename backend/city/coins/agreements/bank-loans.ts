import { loanOwed } from '../../../../records/money/bank.ts';
import { DAY } from '../../../../records/time.ts';
import { type Call, type Player, type Reading, recordPart } from '../../../define.ts';
import { availableCoins } from '../../savings.ts';

/** Players are warned this long before a payment. */
const WARNING_TIME = 3 * DAY;

export interface Loan {
  id: number;
  player: string;
  /** The coins lent. For a mortgage, the weekly payment. */
  amount: number;
  weeks: number;
  building: number | null;
  lent_at: Date;
  due_at: Date;
}

/** Interest stops on the due date, so late payments and downtime cost nothing. */
export function owedOf({ building, amount, weeks, lent_at, due_at }: Loan, now: Date) {
  if (building !== null) return amount * weeks;
  const until = Math.min(now.getTime(), due_at.getTime());
  return loanOwed(amount, (until - lent_at.getTime()) / DAY);
}

export function nextPayment(loan: Loan) {
  return loan.building === null ? owedOf(loan, loan.due_at) : loan.amount;
}

/** Takes all that the player owes, even if it isn't due yet, and returns the sum. */
export async function collectBankLoans(call: Call, player: string) {
  const loans = await call.all<Loan>`delete from bank_loans where player = ${player} returning *`;
  const owed = loans.reduce((sum, loan) => sum + owedOf(loan, call.now), 0);
  if (owed) await call.charge(player, owed, 'bank loan');
  return owed;
}

/** The next payments, if the player has too few coins for them, including savings and agents' money. */
async function dueSoon(call: Reading, me: Player) {
  const all = await call.all<Loan>`select * from bank_loans where player = ${me.id} order by due_at`;
  const loans = all.filter(({ due_at }) => due_at.getTime() <= call.now.getTime() + WARNING_TIME);
  const [first] = loans;
  if (!first) return null;
  const coins = loans.reduce((sum, loan) => sum + nextPayment(loan), 0);
  return (await availableCoins(call, me)) < coins ? { at: first.due_at.toISOString(), coins } : null;
}

export const bankDue = recordPart(async (call, me) => ({ bank_due: await dueSoon(call, me) }));
