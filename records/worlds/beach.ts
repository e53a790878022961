/** In the order in which the page offers them. */
export const BEACH_ACTS = ['volley', 'swim', 'surf', 'sun'] as const;

/** Hours until an activity can be repeated. */
export const BEACH_HOURS = 4;

export interface BeachDay {
  acts: {
    act: (typeof BEACH_ACTS)[number];
    /** When it can be done again. Null if it can be done now. */
    next: string | null;
    /** In coins. */
    reward: number;
  }[];
}
