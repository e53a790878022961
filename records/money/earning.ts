/** What the days of a first week pay. */
export const dailyRewards = [1_000, 1_500, 2_000, 2_500, 3_000, 3_500, 6_000];

/** The reward for coming back every day. */
export interface DailyReward {
  /** Whether today's has been taken. */
  claimed: boolean;
  /** Days in a row on which it was taken. */
  streak: number;
  /** Today's place in the week of the streak, 1 to 7. */
  week: number;
  /** Coins of the next one. */
  next: number;
  /** Whether a streak has ended since the last one. */
  lost: boolean;
}

/** The answer of `empire_daily_claim`. */
export interface DailyClaim {
  amount: number;
  streak: number;
}

/** One of the first steps in the city, paid once. */
export interface FirstStep {
  code: string;
  /** Its place on the way, counted from 1. */
  n: number;
  name: string;
  hint: string;
  reward: number;
  done: boolean;
  claimed: boolean;
}

/** The answer of `empire_earn`. Every way to earn merges its own fields in. */
export interface EarnState {
  /** What rent is multiplied by for newcomers and small empires. */
  boost: {
    mult: number;
    /** When the newcomers' bonus ends; none for the other one. */
    until?: string;
    /** The worth in coins up to which small empires get theirs. */
    limit: number;
  };
  daily: DailyReward;
  starter: FirstStep[];
}

declare module '../city.ts' {
  interface MeRecord {
    /** The daily reward, while it waits on the Earn panel. */
    free_coins: number;
  }
}
