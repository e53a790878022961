/** Finished goals on one screen, and the coins that wait there to be collected. */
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
