/** Where a player stands on the month's track. */
export interface SeasonState {
  signed_in: boolean;
  starts_at: string;
  ends_at: string;
  level: number;
  xp: number;
  /** Experience of today, and since the last level. */
  today: number;
  into: number;
  /** Rewards to collect, and how many of them were reached last month. */
  open: number;
  open_before: number;
  vip: boolean;
  rules: {
    levels: number;
    per_level: number;
    day: number;
    kind: number;
    kinds_max: number;
    /** For each attack in a Clan Clash. */
    attack: number;
    /** The kinds of things that count by now. */
    kinds: string[];
  };
  /** What each level pays, in coins. */
  levels: { n: number; coins: number; vip: number }[];
  /** The levels that were collected, and those whose second reward was. */
  free: number[];
  vipc: number[];
}
