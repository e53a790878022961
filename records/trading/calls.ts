import type { PriceCall } from './trader.ts';

/** Periods in which a price has to be reached. */
export const TF = { '24h': '24 hours', '1w': '1 week', '1m': '1 month', '3m': '3 months' } as const;

export type Timeframe = keyof typeof TF;

export const MAX_NOTE_LENGTH = 200;
/** Calls per player and day, and the minutes between two of them. */
export const CALL_RATE_LIMIT = { aDay: 10, minutesBetween: 5 };

/** In pixels. */
export const DRAWING = { width: 1000, height: 560 };

/** A row of `brainstorm_feed`. */
export interface SharedCall extends PriceCall {
  id: number;
  handle: string;
  /** Whether the name is verified by X. */
  verified: boolean;
  is_guest: boolean;
  is_bot: boolean;
  timeframe: Timeframe;
  note: string | null;
  /** The path of the player's drawing in the storage for charts. */
  image_path: string | null;
  /** The number of players who agree. */
  fires: number;
}
