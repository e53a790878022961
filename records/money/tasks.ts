/** Hours between two rounds of tasks, and tasks per player and day. */
export const taskRules = { hours: 2, aDay: 12 };

export interface ZezoTask {
  /** Keeps counting from round to round, so that an index always refers to the same task. */
  idx: number;
  kind: 'delivery' | 'taxi' | 'litter' | 'lamp' | 'dog';
  title: string;
  text: string;
  /** Coins before the starter boost. */
  reward: number;
  secs: number;
  state: 'open' | 'active' | 'done';
  /** The plot where it starts, and the destination of a ride. */
  ax: number;
  ay: number;
  bx?: number;
  by?: number;
  /** Only for started tasks. */
  started_at?: string;
  ends_at?: string;
}

declare module './earning.ts' {
  interface EarnState {
    tasks: {
      list: ZezoTask[];
      done_today: number;
      /** Tasks per day. */
      cap: number;
      next_at: string;
    };
  }
}
