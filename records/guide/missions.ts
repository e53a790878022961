/** One of the three missions that a player has for a day. */
export interface DailyMission {
  code: string;
  name: string;
  progress: number;
  goal: number;
  /** In coins. */
  reward: number;
  claimed: boolean;
}

export interface DailyMissions {
  list: DailyMission[];
  /** In coins, once all are claimed. */
  bonus: number;
  bonus_claimed: boolean;
  /** When new ones come. */
  resets: string;
}
