/** What players burn $KORL for. */
export type BurnMode = 'coins' | 'gems';

/** City coins for each dollar of $KORL that is burned; a dollar is also one gem. */
export const BURN_RATE = 13_150;

/** The answer of `empire_burn_intent`: what ends the transfer, in hex digits, and so tells whose burn it is. */
export interface BurnIntent {
  code: string;
}

/** The answer of `zezo-burn`: what a burn has brought. */
export interface BurnResult {
  tx: string;
  korl: number;
  mode: BurnMode;
  coins: number;
  gems: number;
  /** 1 but in a happy hour. */
  mult: number;
}

/** A row of `empire_burn_feed`, newest first. */
export interface BurnRow {
  handle: string;
  at: string;
  korl: number;
  coins: number;
  gems: number;
}
