/** $KORL for the first tier, and for the first one with more plots. */
export const MIN_HELD = { rent: 100_000, plots: 500_000 };

/** Benefits for holders of $KORL, from the lowest tier up. `rent` is a share. */
export const TIERS = [
  { name: 'Holder', hold: MIN_HELD.rent, rent: 0.05, plots: 0, bell: 1 },
  { name: 'Shark', hold: MIN_HELD.plots, rent: 0.1, plots: 2, bell: 1.5 },
  { name: 'Whale', hold: 2_000_000, rent: 0.15, plots: 4, bell: 2 },
  { name: 'Mega Whale', hold: 10_000_000, rent: 0.2, plots: 6, bell: 2 },
];

/** The factor on rents for locking as much $KORL as the first tier requires, for at least this many days. */
export const lockBoosts = { long: { days: 90, mult: 1.5 }, short: { days: 30, mult: 1.25 } };

export interface KorlLock {
  korl: number;
  days: number;
  /** Unix time in milliseconds. */
  end: number;
}

/** The factor on rents for all of a player's locks that are active at `time`. */
export function lockBoost(locks: KorlLock[], time: number) {
  const running = locks.filter(({ end }) => end > time);
  const locked = (least: number) =>
    running.reduce((sum, { korl, days }) => sum + (days >= least ? Math.floor(korl) : 0), 0);
  return Object.values(lockBoosts).find(({ days }) => locked(days) >= MIN_HELD.rent)?.mult ?? 1;
}

/** Benefits for holding $KORL. Features merge in their own fields. */
export interface Perks {
  /** $KORL that counts for the tier, and for buildings that require some. */
  hold: number;
  /** The tier, counted from 1 as in `TIERS`. 0 for none. */
  tier: number;
  /** The factor on rents for locked $KORL. */
  lockmult: number;
  /** The factor on rents for the tier and the locks together. */
  mult: number;
  wallet: string | null;
  /** When the server last checked the holdings. */
  holder: { checked_at: string | null };
}

declare module '../city.ts' {
  interface MeRecord {
    perks?: Perks | null;
    wallet?: string | null;
  }
}
