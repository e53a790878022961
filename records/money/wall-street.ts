/** What the opening bell pays on the first day, and on each further day in a row. */
export const bellPay = { first: 500, more: 250, days: 7 };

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
  /** Who has burned most $KORL this week. */
  burners: { handle: string; korl: number }[];
  /** Who won the last week: by the $KORL burned, and by the likes of their city. */
  burn_champ: { handle: string } | null;
  cotw: { handle: string } | null;
  /** What the day does to every rent; null before the first one. */
  market: { label: string; mult: number } | null;
  /** The hours in which burns count more, and when the next one begins. */
  happy: { active: boolean; mult: number; next: string };
}

/** The answer of `empire_bell_ring`. */
export interface BellRing {
  amount: number;
  streak: number;
}
