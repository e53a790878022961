/** The step between amounts, the term in days, and the interest in per cent for every started week. */
export const LOANS = { step: 1_000, days: 14, rate: 5 };

/** Mortgages per player, the lowest price of a home, the down payment and the total interest in per cent. */
export const MORTGAGES = { most: 3, least: 10_000, now: 20, weeks: 8, rate: 10 };

/** The limit of loans, as a share of the player's net worth. */
export const LOAN_SHARE = 0.25;

export function loanLimit(worth: number) {
  return Math.floor((worth * LOAN_SHARE) / LOANS.step) * LOANS.step;
}

/** The interest is always higher than that on savings. */
export function loanOwed(amount: number, days: number) {
  return Math.round(amount * (1 + (LOANS.rate / 100) * Math.max(1, Math.ceil(days / 7))));
}

/** The down payment for a home, and the weekly instalments. */
export function mortgage(cost: number) {
  const { weeks, rate } = MORTGAGES;
  const now = Math.ceil((cost * MORTGAGES.now) / 100);
  return { now, weekly: Math.ceil(((cost - now) * (100 + rate)) / 100 / weeks), weeks };
}

export interface CashLoan {
  id: number;
  kind: 'cash';
  principal: number;
  /** The coins needed to pay it back now. */
  owed: number;
  due_at: string;
}

export interface Mortgage {
  id: number;
  kind: 'mortgage';
  item: string;
  x: number;
  y: number;
  paid: number;
  total: number;
  installment: number;
  next_due: string;
  owed: number;
}

/** The answer of `empire_bank_me`. Rates are in per cent. */
export interface BankInfo {
  /** The most that the player can owe, and how much the bank would lend now. */
  limit: number;
  free: number;
  cash_rate: number;
  loans: (CashLoan | Mortgage)[];
  max_mortgages: number;
  down_pct: number;
  weeks: number;
  mortgage_rate: number;
}

declare module '../city.ts' {
  interface MeRecord {
    /** The player's homes with a mortgage, and what is still owed. */
    mortgages?: { x: number; y: number; owed: number }[];
    /** Payments of the next days, from `at` on, that the player's balance won't cover. */
    bank_due?: { at: string; coins: number } | null;
  }
}
