/** On how many consecutive days a player has claimed coins for using the KORL Wallet. */
export interface WalletStreak {
  signed_in: true;
  streak: number;
  /** Coins for each day of a streak. */
  ladder: number[];
  claimed_today: boolean;
  linked: boolean;
  used_today: boolean;
  next_coins: number;
}

export type WalletStreakAnswer = WalletStreak | { signed_in: false };

export interface WalletClaim {
  day: number;
  coins: number;
}
