/** Finished goals on one screen, and the coins that wait there to be collected. */
interface FinishedGoals {
  screen: string;
  count: number;
  coins: number;
}

/** What came in when the player collected everything at once. */
export interface CollectedRewards {
  coins: number;
  got: { from: string; coins: number }[];
  /** Crops and farm products, which are now in the pantry. */
  food: { icon: string; name: string; count: number }[];
}

declare module '../city.ts' {
  interface MeRecord {
    finished: FinishedGoals[];
    /** What else can be collected, apart from the rent, the free coins, the bell and the park's till. */
    waiting: string[];
  }
}
