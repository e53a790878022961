export interface Achievement {
  icon: string;
  name: string;
  desc: string;
  /** In coins, paid once. */
  reward: number;
  /** When it was unlocked. */
  at: string | null;
}

/** Asking for the achievements unlocks and pays those that a player has reached. */
export interface Achievements {
  new: number;
  /** In coins, for the new ones. */
  paid: number;
  list: Achievement[];
}
