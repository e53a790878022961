/** What players do around the platform for city coins: every week, and once. */
export interface QuestBoard {
  /** The linked wallet. */
  wallet: string | null;
  weekly: Quest[];
  /** For finishing every weekly quest. */
  bonus: number;
  bonus_claimed: boolean;
  /** When the next week begins. */
  resets: string;
  explore: Quest[];
  /** By now somebody can finish all of those, and be a Quest master. */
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
  /** Reached, and not yet paid. */
  done: boolean;
  claimed: boolean;
  /** An address on the platform's sites, or a screen of the city. */
  url?: string;
  /** What counts for it. */
  event: string;
  go?: string;
}
