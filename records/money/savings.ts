/** The answer of `empire_savings_me`. */
export interface SavingsMe {
  /** Per cent a day. */
  rate: number;
  /** Whether a linked wallet raises the rate. */
  wallet_perk: boolean;
  /** Coins that are put away, interest that can be collected, and what was collected so far. */
  amount: number;
  interest: number;
  earned: number;
  /** When the running day is full. */
  next_at: string;
}

export const LEAST_SAVED = 1_000;
export const MOST_SAVED = 1_000_000;

/** Per cent a day: for everybody, and with the bonus of the Tessel Wallet. */
export const savingsRates = { usual: 0.4, wallet: 0.6 };
