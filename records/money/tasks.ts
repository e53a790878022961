/** New ones come every few hours, and so many can be done on one day. */
export const taskRules = { hours: 2, aDay: 12 };

/** A short job around town. */
export interface ZezoTask {
  /** Counts on from one round of jobs to the next, so no number ever means another job. */
  idx: number;
  kind: 'delivery' | 'taxi' | 'litter' | 'lamp' | 'dog';
  title: string;
  text: string;
  /** Coins before the starter boost. */
  reward: number;
  secs: number;
  state: 'open' | 'active' | 'done';
  /** The plot where it starts, and where a ride ends. */
  ax: number;
  ay: number;
  bx?: number;
  by?: number;
  /** Of one that has been started. */
  started_at?: string;
  ends_at?: string;
}

declare module './earning.ts' {
  interface EarnState {
    tasks: {
      list: ZezoTask[];
      done_today: number;
      /** The most on one day. */
      cap: number;
      /** When new ones come. */
      next_at: string;
    };
  }
}
