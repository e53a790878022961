/**
 * Debts to other players. While one lasts, the debtor is below zero by at least as much, so that what comes in pays the
 * lender and brings the debtor back in one.
 */
import type { CoinName } from '../../content/coins.ts';
import { type Call, need, type Player, type Reading } from '../../define.ts';
import { collectLoan } from '../economy/bank.ts';
import { noteFavours } from './favours.ts';

export interface Debt {
  id: number;
  lender: string;
  owed: number;
}

/** Takes what is due from a debtor, and gives the lender what was there of it. The result is what still has to come. */
export async function collect(
  call: Call,
  lender: Player,
  debtor: Player,
  due: number,
  kind: CoinName = 'loan collected',
) {
  const left = await call.charge(debtor.id, due, kind);
  const { now, later } = collectLoan(due, left + due);
  // Debts in a circle would hand every coin round and round.
  need(!later || lender.balance >= 0, 'in_debt');
  await payBack(call, lender, debtor, now, kind);
  return later;
}

/** How much of what is due a lender can ask for. Nobody waits for coins who is in debt: they get what is there. */
export async function collectable(call: Call, lender: Player, debtor: Player, due: number) {
  return lender.balance < 0 ? Math.min(due, Math.max(0, await call.gather(debtor.id, due))) : due;
}

/**
 * The same as `collect` for what a partner gets back from now on: the rest follows from all that comes in. Tells how much that
 * is together.
 */
export async function owe(call: Call, lender: Player, debtor: Player, all: number) {
  const due = await collectable(call, lender, debtor, all);
  const owed = due && (await collect(call, lender, debtor, due, 'part paid back'));
  if (!owed) return due;
  const terms = { amount: due, interest_bps: 0, term_days: 0, due_at: call.now };
  const debt = { lender: lender.id, borrower: debtor.id, ...terms, status: 'collected', owed };
  await call.fill('loans', [debt]);
  return due;
}

/** What notices of a loan belong to. */
export function aboutLoan(id: number) {
  return `loan ${id}`;
}

/** Lets a debtor off who has nothing left, and tells what that costs the lenders: nobody pays them in their place. */
export async function letOff(call: Call, debtor: string, coins: number) {
  const lost =
    await call.all<Debt>`select id, lender, owed from loans where borrower = ${debtor} and owed > 0`;
  await call.all`update loans set owed = 0, status = 'let off', closed_at = ${call.now}
    where borrower = ${debtor} and owed > 0`;
  await call.pay(debtor, coins, 'debt let off');
  return lost;
}

/** Gives a lender coins that the borrower has paid. */
export async function payBack(call: Call, lender: Player, borrower: Player, coins: number, kind: CoinName) {
  if (!coins) return;
  await noteFavours(call, { player: borrower, gain: -coins }, { player: lender, gain: coins });
  await call.pay(lender.id, coins, kind);
}

export async function playerOf(call: Reading, id: string) {
  return (await call.one<Player>`select * from players where id = ${id}`) as Player;
}
