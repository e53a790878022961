import { FAR_INCOME } from '../worlds/far-maps/rules.ts';

/** Maps where buildings earn coins for their owners. */
export type PayingMap = 'zezo' | 'lake' | 'farm' | 'park' | 'snow' | 'neon';

declare module '../city.ts' {
  interface MeRecord {
    /** Maps at the end of a flight where the player's buildings earn coins. */
    built_on?: PayingMap[];
  }
}

/** The share of a player's buildings on each map that visitors pay every day. */
export const mapShare: Record<PayingMap, number> = {
  zezo: 0.005,
  lake: 0.006,
  park: 0.005,
  farm: 0.005,
  snow: FAR_INCOME,
  neon: FAR_INCOME,
};
/** Bonuses for each further map with buildings, and for each consecutive day of collecting. */
export const incomeBonus = { map: 0.1, day: 0.05, mostDays: 0.35, mostBoosters: 0.1 };

/** The answer of `empire_tourism_me`. */
export interface MapIncome {
  /** Today's income of each map, and the value of the buildings there. */
  parts: Record<PayingMap, number>;
  values: Record<PayingMap, number>;
  /** The number of decorations and of businesses in the main city. */
  deco: number;
  biz: number;
  maps: number;
  /** Bonuses for further maps, the streak, $KORL boosters and a palace, in per cent. */
  bonus_pct: number;
  streak_pct: number;
  boost_pct: number;
  palace_pct: number;
  /** Coins to collect today, consecutive days of collecting, and all coins collected so far. */
  amount: number;
  streak: number;
  total: number;
  ready: boolean;
  next_at: string;
}
