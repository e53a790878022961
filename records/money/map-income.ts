import { FAR_INCOME } from '../worlds/far-maps/rules.ts';

/** The maps on which buildings pay their owners, as far as players can build there. */
export type PayingMap = 'zezo' | 'lake' | 'farm' | 'park' | 'snow' | 'neon';

declare module '../city.ts' {
  interface MeRecord {
    /** The maps that planes go to on which the player has built something that pays. */
    built_on?: PayingMap[];
  }
}

/** The share of what stands on each map that its visitors pay every day. */
export const mapShare: Record<PayingMap, number> = {
  zezo: 0.005,
  lake: 0.006,
  park: 0.005,
  farm: 0.005,
  snow: FAR_INCOME,
  neon: FAR_INCOME,
};
/** What each further map with something on it adds to all of that, and every day on which it was collected. */
export const incomeBonus = { map: 0.1, day: 0.05, mostDays: 0.35 };

/** The answer of `empire_tourism_me`. */
export interface MapIncome {
  /** What each map pays today, and what its buildings are worth. */
  parts: Record<PayingMap, number>;
  values: Record<PayingMap, number>;
  /** Decorations and businesses in the city. */
  deco: number;
  biz: number;
  /** On how many maps something stands. */
  maps: number;
  /** What further maps, the streak, $KORL boosters and a palace add, in per cent. */
  bonus_pct: number;
  streak_pct: number;
  boost_pct: number;
  palace_pct: number;
  /** Coins to collect today, the days in a row on which they were, and all that was collected. */
  amount: number;
  streak: number;
  total: number;
  ready: boolean;
  /** When the next day begins. */
  next_at: string;
}
