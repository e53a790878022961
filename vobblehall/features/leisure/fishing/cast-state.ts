export interface Cast {
  state: 'wait' | 'bite' | 'reel' | 'done' | 'miss';
  /** Seconds since the cast, and since the start of this state. */
  seconds: number;
  since: number;
  /** The second when the fish bites. */
  bites: number;
  rod: 'basic' | 'rod_carbon' | 'rod_gold';
}

/** Seconds until the bobber lands on the water. */
export const FLIGHT_SECONDS = 0.7;
