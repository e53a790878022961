/** The weekly fight of clans for 16 districts, laid out four by four. The four in the middle pay double. */

export interface WarClan {
  id: number;
  tag: string;
}

export interface WarDistrict {
  /** From 1 to 16, row by row. */
  id: number;
  /** Its column and its row, from 0. */
  gx: number;
  gy: number;
  name: string;
  /** One of the four in the middle. */
  center: boolean;
  /** Last week's holder. */
  held: WarClan | null;
  /** Who has attacked there this week, the leading clan first. */
  clans: (WarClan & { pts: number })[];
}

/** The answer of `wars_state`. */
export interface WarsState {
  ends_at: string;
  signed_in: boolean;
  clan: (WarClan & { members: number; eligible: boolean }) | null;
  /** Nothing for guests. */
  me: {
    /** Attacks of today. */
    left: number;
    next_at: string;
    /** The districts that the player's clan may attack. */
    allowed: number[];
  } | null;
  rules: {
    /** Members that a clan needs. */
    need: number;
    /** Coins that the reader gets for a district. */
    reward: number;
    /** In per cent. */
    hold_pct: number;
    team_pct: number;
    team_max: number;
  };
  map: WarDistrict[];
  /** This week's clans by the districts that they lead, then by points. */
  board: (WarClan & { name: string; lead: number; pts: number })[];
  feed: { handle: string; tag: string; district: number; pts: number }[];
}

/** The answer of `wars_attack`. */
export interface WarAttack {
  /** All of them, with those for teamwork and for defending. */
  pts: number;
  team: number;
  hold: number;
}
