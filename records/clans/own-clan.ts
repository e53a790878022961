/** The donations in coins that each level of the headquarters needs. */
export const HQ_LEVELS = [25_000, 75_000, 200_000, 500_000, 1_200_000];

/** Added to every member's rent by each level, as a share. */
export const HQ_RENT = 0.02;

/** The same for each block around Downtown that the clan holds. */
export const BLOCK_RENT = 0.05;

export function hqLevel(coins: number) {
  return HQ_LEVELS.filter((needed) => coins >= needed).length;
}

export const MIN_DONATION = 100;
/** Loans that a player can offer at a time. */
export const MAX_LOAN_OFFERS = 5;
/** The interest in per cent, and the terms in days. */
export const INTERESTS = [0, 5, 10, 15, 20, 30];
export const TERMS = [3, 7, 14];

export function loanDue({ amount, interest_bps }: Pick<Loan, 'amount' | 'interest_bps'>) {
  return Math.round((amount * (10_000 + interest_bps)) / 10_000);
}

export interface Loan {
  id: number;
  /** Whether the player is the lender. */
  mine: boolean;
  lender: string;
  borrower: string;
  amount: number;
  /** In hundredths of a per cent. */
  interest_bps: number;
  term_days: number;
  /** `collected`: the lender has taken what the borrower had. */
  status: 'offered' | 'active' | 'declined' | 'cancelled' | 'repaid' | 'collected' | 'let off';
  due_at: string | null;
  /** The borrower's remaining debt after that. */
  owed: number;
}

export interface OwnClan {
  name: string;
  tag: string;
  hq_level: number;
  /** Donations to the headquarters, in coins. */
  hq: number;
  block: number | null;
  /** Members who can answer a loan offer. `zezo`: whether they own land in the city. */
  members: { handle: string; zezo: boolean }[];
}

declare module '../city.ts' {
  interface MeRecord {
    clan: OwnClan | null;
    /** Open loans, and recently closed ones. */
    loans: Loan[];
  }
}

/** The blocks that clans fight for, in the order of the page's list. */
export const GATES = new Map([
  [31, 'North gate'],
  [39, 'West gate'],
  [41, 'East gate'],
  [49, 'South gate'],
]);
