/** What holders of $KORL get, from the lowest tier up; `rent` is a share. */
export const TIERS = [
  { name: 'Holder', hold: 100_000, rent: 0.05, plots: 0, bell: 1 },
  { name: 'Shark', hold: 500_000, rent: 0.1, plots: 2, bell: 1.5 },
  { name: 'Whale', hold: 2_000_000, rent: 0.15, plots: 4, bell: 2 },
  { name: 'Mega Whale', hold: 10_000_000, rent: 0.2, plots: 6, bell: 2 },
];

/** What locks of so many days or more multiply the rent by, from as much $KORL on as the first tier asks for. */
const LOCK_BOOSTS = [
  { days: 90, mult: 1.5 },
  { days: 30, mult: 1.25 },
];

export interface Locked {
  korl: number;
  days: number;
  /** In milliseconds. */
  end: number;
}

/** The same for all locks of a player that still run at that time. */
export function lockBoost(locks: Locked[], time: number) {
  const running = locks.filter(({ end }) => end > time);
  const locked = (least: number) =>
    running.reduce((sum, { korl, days }) => sum + (days >= least ? Math.floor(korl) : 0), 0);
  const enough = TIERS[0]?.hold ?? 0;
  return LOCK_BOOSTS.find(({ days }) => locked(days) >= enough)?.mult ?? 1;
}

/** What a player holds of $KORL. Features that give something for it merge their own fields in. */
export interface Perks {
  /** $KORL that counts for buildings of holders and for the tier. */
  hold: number;
  /** The place in `TIERS`, counted from 1; 0 for none. */
  tier: number;
  /** What locked $KORL multiplies the rent by. */
  lockmult: number;
  /** What the tier and the locks together multiply it by. */
  mult: number;
  /** The linked wallet. */
  wallet: string | null;
  /** When the city last counted. */
  holder: { checked_at: string | null };
}

declare module '../city.ts' {
  interface MeRecord {
    perks?: Perks | null;
    /** The linked wallet. */
    wallet?: string | null;
  }
}
