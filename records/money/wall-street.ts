/** Coins for ringing the opening bell: on the first day, and for each further consecutive day. */
export const bellPay = { first: 500, more: 250, days: 7 };

/** Coins by source. Losses are negative. */
export type Income = Record<'rampway' | 'bourseway' | 'rent' | 'bell' | 'burn', number>;

export interface WallStreet {
  /** Null for guests. */
  me: {
    /** Whether the player has rung the bell today, on how many days in a row, and what the next ring pays. */
    bell_today: boolean;
    bell_streak: number;
    bell_next: number;
    week: Income;
    all: Income;
  } | null;
  /** All $KORL that was burned for the city, and the coins that players got for it. */
  burned: { korl: number; coins: number; count: number };
  top: { handle: string; earned: number }[];
  burners: { handle: string; korl: number }[];
  /** The winners of last week: by burned $KORL, and by likes of their city. */
  burn_champ: { handle: string } | null;
  cotw: { handle: string } | null;
  /** Today's factor on all rents. Null before the first market day. */
  market: { label: string; mult: number } | null;
  /** Whether burns count more at the moment, and when the next happy hour begins. */
  happy: { active: boolean; mult: number; next: string };
}

export interface BellRing {
  amount: number;
  streak: number;
}
