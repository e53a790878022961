/** A player's own clan in the city: its house, its blocks, and what members lend each other. */

/** What members must have given for each level of their house. */
export const HQ_LEVELS = [25_000, 75_000, 200_000, 500_000, 1_200_000];

/** What each of them adds to the rent of every member, as a share. */
export const HQ_RENT = 0.02;

export function hqLevel(given: number) {
  return HQ_LEVELS.filter((needed) => given >= needed).length;
}

/** The least that members give for their house, or lend. */
export const LEAST = 100;
/** In per cent, and in days. */
export const INTERESTS = [0, 5, 10, 15, 20, 30];
export const TERMS = [3, 7, 14];

/** What a borrower owes: the coins and the interest. */
export function loanDue({ amount, interest_bps }: Pick<Loan, 'amount' | 'interest_bps'>) {
  return Math.round((amount * (10_000 + interest_bps)) / 10_000);
}

export interface Loan {
  id: number;
  /** The player has lent it. */
  mine: boolean;
  lender: string;
  borrower: string;
  amount: number;
  /** Hundredths of a per cent. */
  interest_bps: number;
  term_days: number;
  /** `collected`: its lender has taken what was there. */
  status: 'offered' | 'active' | 'declined' | 'cancelled' | 'repaid' | 'collected' | 'let off';
  due_at: string | null;
  /** What the lender still waits for after that. */
  owed: number;
}

export interface OwnClan {
  name: string;
  tag: string;
  hq_level: number;
  /** What the members have given for their house, in coins. */
  hq: number;
  /** Their district. */
  block: number | null;
  /** The players among them, who answer when somebody lends them coins. `zezo`: whether they own anything in the city. */
  members: { handle: string; zezo: boolean }[];
}

declare module '../city.ts' {
  interface MeRecord {
    clan: OwnClan | null;
    /** Open ones, and those of the last days. */
    loans: Loan[];
  }
}

/** The blocks that clans fight for, in the order in which the page lists them. */
export const GATES = new Map([
  [31, 'North gate'],
  [39, 'West gate'],
  [41, 'East gate'],
  [49, 'South gate'],
]);
