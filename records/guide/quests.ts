/** Weekly and one-time tasks around the platform, paid in city coins. */
export interface QuestBoard {
  wallet: string | null;
  weekly: Quest[];
  /** Coins for finishing all weekly quests. */
  bonus: number;
  bonus_claimed: boolean;
  resets: string;
  explore: Quest[];
  /** Whether all `explore` quests are available, which the badge Quest master requires. */
  badge: boolean;
}

export interface Quest {
  code: string;
  icon: string;
  name: string;
  desc: string;
  goal: number;
  progress: number;
  reward: number;
  /** Reached, but not paid. */
  done: boolean;
  claimed: boolean;
  /** An address on the platform's sites, or a screen of the city. */
  url?: string;
  /** The event that counts towards it. */
  event: string;
  go?: string;
}
