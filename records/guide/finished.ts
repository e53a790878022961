/** What a player has finished on one screen, and gets coins for once they collect them. */
export interface Finished {
  screen: string;
  count: number;
  coins: number;
}

declare module '../city.ts' {
  interface MeRecord {
    finished: Finished[];
  }
}
