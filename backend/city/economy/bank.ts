/** What saving, borrowing and lending bring and cost. */

export function savingsInterest(saved: number, fullDays: number, wallet = false) {
  return Math.floor(Math.min(saved, 1_000_000) * (wallet ? 0.006 : 0.004) * fullDays);
}

/** 5 % for every started week: more than savings ever pay. */
export function loanOwed(amount: number, days: number) {
  return Math.round(amount * (1 + 0.05 * Math.max(1, Math.ceil(days / 7))));
}

export function mortgage(cost: number) {
  const now = Math.ceil(cost * 0.2);
  return { now, weekly: Math.ceil(((cost - now) * 1.1) / 8), weeks: 8 };
}

/** A lender gets what the borrower has, the rest when the debt is paid: no coin is made from debt. */
export function collectLoan(owed: number, borrowerBalance: number) {
  const now = Math.min(owed, Math.max(0, borrowerBalance));
  return { now, later: owed - now };
}
