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
  /** Coins for claiming all missions. */
  bonus: number;
  bonus_claimed: boolean;
  resets: string;
}
