/** The maps on which buildings pay their owners, as far as players can build there. */
export type PayingMap = 'zezo' | 'lake' | 'farm' | 'park' | 'snow' | 'neon';

/** The answer of `empire_tourism_me`. */
export interface MapIncome {
  /** What each map pays today, and what its buildings are worth. */
  parts: Record<PayingMap, number>;
  values: Record<PayingMap, number>;
  /** Decorations and businesses in the city. */
  deco: number;
  biz: number;
  /** What the streak and boosters add, in per cent. */
  bonus_pct: number;
  /** Coins to collect today, the days in a row on which they were, and all that was collected. */
  amount: number;
  streak: number;
  total: number;
  ready: boolean;
  /** When the next day begins. */
  next_at: string;
}
