/** The reward for burning $KORL. */
export type BurnMode = 'coins' | 'gems';

/** City coins for each dollar of burned $KORL. Alternatively, a dollar buys one gem. */
export const BURN_RATE = 13_150;

/** The answer of `empire_burn_intent`: hex digits that identify the player, to append to the transfer's data. */
export interface BurnIntent {
  code: string;
}

/** The answer of `zezo-burn`. */
export interface BurnResult {
  tx: string;
  korl: number;
  mode: BurnMode;
  coins: number;
  gems: number;
  /** 1, except during a happy hour. */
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
