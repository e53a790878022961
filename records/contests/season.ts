/** A player's progress on the monthly reward track. */
export interface SeasonState {
  signed_in: boolean;
  starts_at: string;
  ends_at: string;
  level: number;
  xp: number;
  /** Experience gained today, and since the last level. */
  today: number;
  into: number;
  /** Rewards to collect, and how many of them are from last month. */
  open: number;
  open_before: number;
  vip: boolean;
  rules: {
    levels: number;
    per_level: number;
    day: number;
    kind: number;
    kinds_max: number;
    /** Experience for each attack in a Clan Clash. */
    attack: number;
    /** The activities that give experience and are available by now. */
    kinds: string[];
  };
  /** Coins for each level, and the extra coins for VIPs. */
  levels: { n: number; coins: number; vip: number }[];
  /** Levels whose reward was collected, and levels whose VIP reward was. */
  free: number[];
  vipc: number[];
}
