/** How a cast stands. */
export interface Cast {
  state: 'wait' | 'bite' | 'reel' | 'done' | 'miss';
  /** Seconds since the line was cast, and since this state began. */
  seconds: number;
  since: number;
  /** When the fish bites. */
  bites: number;
  rod: 'basic' | 'rod_carbon' | 'rod_gold';
}

/** Seconds until the bobber lies on the water. */
export const FLIES = 0.7;
