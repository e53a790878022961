/** What the Zezo Bank lends, and on which terms. */

/** Coins are lent in such steps for so many days; the interest, in per cent, is for every started week. */
export const LOANS = { step: 1_000, days: 14, rate: 5 };

/** How many homes at a time, from which price on, and what is paid at once and as interest in all, in per cent. */
export const MORTGAGES = { most: 3, least: 10_000, now: 20, weeks: 8, rate: 10 };

/** A quarter of what somebody owns. */
export function loanLimit(worth: number) {
  return Math.floor(worth / 4 / LOANS.step) * LOANS.step;
}

/** More than savings ever pay. */
export function loanOwed(amount: number, days: number) {
  return Math.round(amount * (1 + (LOANS.rate / 100) * Math.max(1, Math.ceil(days / 7))));
}

/** What a home costs at once, and every week after that. */
export function mortgage(cost: number) {
  const { weeks, rate } = MORTGAGES;
  const now = Math.ceil((cost * MORTGAGES.now) / 100);
  return { now, weekly: Math.ceil(((cost - now) * (100 + rate)) / 100 / weeks), weeks };
}

export interface CashLoan {
  id: number;
  kind: 'cash';
  principal: number;
  /** What it takes to pay it back now. */
  owed: number;
  /** When the bank collects it. */
  due_at: string;
}

export interface Mortgage {
  id: number;
  kind: 'mortgage';
  /** The home's name. */
  item: string;
  x: number;
  y: number;
  paid: number;
  total: number;
  installment: number;
  next_due: string;
  /** The rest. */
  owed: number;
}

/** The answer of `empire_bank_me`. Rates are per cents. */
export interface BankInfo {
  /** The most coins that the player may owe, and how many the bank lends right now. */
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
    /** The player's homes that the bank has paid for, and what it still gets. */
    mortgages?: { x: number; y: number; owed: number }[];
    /** What the bank takes within the next days, from this one on, while the player has less than that. */
    bank_due?: { at: string; coins: number } | null;
  }
}
