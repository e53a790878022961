/** Coins for each day of the first week. */
export const dailyRewards = [1_000, 1_500, 2_000, 2_500, 3_000, 3_500, 6_000];
/** Added for each full week of the streak, as a share, up to this many weeks. */
export const streakBonus = { week: 0.1, mostWeeks: 5 };

export interface DailyReward {
  claimed: boolean;
  streak: number;
  /** Today's position in the week of the streak, 1 to 7. */
  week: number;
  next: number;
  /** Whether the last streak has ended. */
  lost: boolean;
}

export interface DailyClaim {
  amount: number;
  streak: number;
}

/** One of the first steps in the city, paid once. */
export interface FirstStep {
  code: string;
  /** The position, from 1. */
  n: number;
  name: string;
  hint: string;
  reward: number;
  done: boolean;
  claimed: boolean;
}

/** The answer of `empire_earn`. Features merge in fields for their own ways to earn. */
export interface EarnState {
  /** The factor on rents for newcomers and small empires. */
  boost: {
    mult: number;
    /** When the bonus for newcomers ends. Missing for that of small empires. */
    until?: string;
    /** Empires above this value in coins don't get the bonus. */
    limit: number;
  };
  daily: DailyReward;
  starter: FirstStep[];
}

declare module '../city.ts' {
  interface MeRecord {
    /** The daily reward if it hasn't been claimed. */
    free_coins: number;
  }
}
