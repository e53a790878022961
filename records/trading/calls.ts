import type { PriceCall } from './trader.ts';

/** By when a price is to be reached. */
export const TF = { '24h': '24 hours', '1w': '1 week', '1m': '1 month', '3m': '3 months' } as const;

export type Timeframe = keyof typeof TF;

export const LONGEST_NOTE = 200;

/** The size of a drawing in pixels. */
export const DRAWING = { width: 1000, height: 560 };

/** A row of `brainstorm_feed`. */
export interface SharedCall extends PriceCall {
  id: number;
  handle: string;
  /** X vouches for the name. */
  verified: boolean;
  is_guest: boolean;
  is_bot: boolean;
  timeframe: Timeframe;
  note: string | null;
  /** Where the drawing lies among the charts. */
  image_path: string | null;
  /** How many players agree. */
  fires: number;
}
