/** Coins by where they came from; losses are negative. */
export type Income = Record<'rampway' | 'bourseway' | 'rent' | 'bell' | 'burn', number>;

/** The answer of `empire_wallstreet`. */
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
  /** All $KORL that the city has taken out of the world, and what players have burned for coins. */
  burned: { korl: number; coins: number; count: number };
  /** Who has earned most this week. */
  top: { handle: string; earned: number }[];
}

/** The answer of `empire_bell_ring`. */
export interface BellRing {
  amount: number;
  streak: number;
}
