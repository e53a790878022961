import type { Call } from '../define.ts';
import { aboutLoan, type Debt, payLender, playerOf } from './coins/debts.ts';
import { inCoins } from './economy/amounts.ts';
import { inform } from './players/notices.ts';

/** Passes a debtor's new coins on to their lenders, the oldest debt first. */
export async function payLenders(call: Call, debtorId: string, coins: number) {
  const debts = await call.all<Debt>`select id, lender, owed from loans
    where borrower = ${debtorId} and owed > 0 order by due_at, id`;
  if (!debts.length) return;
  const debtor = await playerOf(call, debtorId);
  let left = coins;
  for (const { id, lender, owed } of debts) {
    const part = Math.min(owed, left);
    if (!part) return;
    left -= part;
    await call.all`update loans set owed = owed - ${part}, closed_at = ${call.now} where id = ${id}`;
    await payLender(call, await playerOf(call, lender), debtor, part, 'loan collected');
    if (part < owed) continue;
    const text = `💰 ${debtor.handle} has paid the rest that they owed you: +${inCoins(part)}`;
    await inform(call, [lender], { about: aboutLoan(id), text, screen: 'clan:loans', world: 0 });
  }
}
