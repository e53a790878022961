export interface SavingsMe {
  /** Per cent a day. */
  rate: number;
  /** Whether a linked wallet raises the rate. */
  wallet_perk: boolean;
  /** Saved coins, interest to collect, and interest collected so far. */
  amount: number;
  interest: number;
  earned: number;
  /** When the next day's interest is added. */
  next_at: string;
}

export const MIN_SAVED = 1_000;
export const MAX_SAVED = 1_000_000;

/** Per cent a day, without and with the bonus of the Tessel Wallet. */
export const savingsRates = { usual: 0.4, wallet: 0.6 };
