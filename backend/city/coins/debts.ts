/** Debts to other players. The debtor's balance is negative by at least that much, so new coins pay lenders first. */
import type { CoinName } from '../../content/coins.ts';
import { type Call, need, type Player, type Reading } from '../../define.ts';
import { splitDebt } from '../economy/bank.ts';
import { recordFavours } from './favours.ts';

export interface Debt {
  id: number;
  lender: string;
  owed: number;
}

/** Returns the part that the debtor couldn't pay yet. */
export async function collect(
  call: Call,
  lender: Player,
  debtor: Player,
  due: number,
  kind: CoinName = 'loan collected',
) {
  const left = await call.charge(debtor.id, due, kind);
  const { now, later } = splitDebt(due, left + due);
  // Debts in a circle would pass the same coins round and round.
  need(!later || lender.balance >= 0, 'in_debt');
  await payLender(call, lender, debtor, now, kind);
  return later;
}

/** Lenders in debt can't wait for the rest, so they only get what the debtor has. */
export async function collectable(call: Call, lender: Player, debtor: Player, due: number) {
  return lender.balance < 0 ? Math.min(due, Math.max(0, await call.collectMissing(debtor.id, due))) : due;
}

/** Like `collect`, but records the rest as a loan. Returns both together. */
export async function collectOrLend(call: Call, lender: Player, debtor: Player, all: number) {
  const due = await collectable(call, lender, debtor, all);
  const owed = due && (await collect(call, lender, debtor, due, 'part paid back'));
  if (!owed) return due;
  const terms = { amount: due, interest_bps: 0, term_days: 0, due_at: call.now };
  const debt = { lender: lender.id, borrower: debtor.id, ...terms, status: 'collected', owed };
  await call.insert('loans', [debt]);
  return due;
}

/** The subject of notices about a loan. */
export function aboutLoan(id: number) {
  return `loan ${id}`;
}

/** Cancels the debts of a player who has nothing left. Returns what each lender loses. */
export async function cancelDebts(call: Call, debtor: string, coins: number) {
  const losses =
    await call.all<Debt>`select id, lender, owed from loans where borrower = ${debtor} and owed > 0`;
  await call.all`update loans set owed = 0, status = 'let off', closed_at = ${call.now}
    where borrower = ${debtor} and owed > 0`;
  await call.pay(debtor, coins, 'debt let off');
  return losses;
}

/** Pays a lender coins that the borrower has already been charged. */
export async function payLender(call: Call, lender: Player, borrower: Player, coins: number, kind: CoinName) {
  if (!coins) return;
  await recordFavours(call, { player: borrower, gain: -coins }, { player: lender, gain: coins });
  await call.pay(lender.id, coins, kind);
}

export async function playerOf(call: Reading, id: string) {
  return (await call.one<Player>`select * from players where id = ${id}`) as Player;
}
