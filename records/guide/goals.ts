/** Steps on the way to the top title. The server decides which are done. */
export type Goal =
  | 'first plot'
  | 'first shop'
  | 'level 2'
  | 'earned 5,000'
  | 'look'
  | 'level 3'
  | '6 plots'
  | 'clan'
  | 'worth 75,000'
  | 'car'
  | 'wallet'
  | 'level 6'
  | 'worth 300,000'
  | 'level 8'
  | 'worth 1,000,000'
  | 'level 10'
  | 'title';

declare module '../city.ts' {
  interface MeRecord {
    goals: Goal[];
  }
}
