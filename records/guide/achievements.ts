export interface Achievement {
  icon: string;
  name: string;
  desc: string;
  /** In coins, paid once. */
  reward: number;
  at: string | null;
}

/** Requesting these unlocks and pays the achievements that the player has reached. */
export interface Achievements {
  new: number;
  /** Coins for the new ones. */
  paid: number;
  list: Achievement[];
}
