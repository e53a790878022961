/** What players can do on the beach of Zare Vurez, in the order in which it is offered. */
export const BEACH_ACTS = ['volley', 'swim', 'surf', 'sun'] as const;

/** The answer of `empire_beach_me`. */
export interface BeachDay {
  acts: {
    act: (typeof BEACH_ACTS)[number];
    /** When it may be done again; none for now. */
    next: string | null;
    /** In coins. */
    reward: number;
  }[];
}
