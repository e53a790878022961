/** How many days in a row a player has claimed coins for using the KORL Wallet. */
export interface WalletStreak {
  signed_in: true;
  streak: number;
  /** What each day pays, the first one first. */
  ladder: number[];
  claimed_today: boolean;
  linked: boolean;
  used_today: boolean;
  next_coins: number;
}

/** The answer of `empire_wallet_streak`. */
export type WalletStreakAnswer = WalletStreak | { signed_in: false };

/** The answer of `empire_wallet_streak_claim`. */
export interface WalletClaim {
  day: number;
  coins: number;
}
