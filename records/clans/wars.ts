/** Clan Wars: every week, clans fight for 16 districts on a grid of 4 × 4. The four in the middle pay double. */

export const warRules = {
  /** Members that a clan needs. AI players fill free places. */
  need: 8,
  attacksADay: 3,
  /** Percent: for last week's holder, and for each clanmate who attacked there within the hour. */
  hold_pct: 10,
  team_pct: 10,
  team_max: 50,
};

interface WarClan {
  id: number;
  tag: string;
}

export interface WarDistrict {
  /** From 1 to 16, row by row. */
  id: number;
  /** Column and row, from 0. */
  gx: number;
  gy: number;
  name: string;
  center: boolean;
  /** The winner of last week. */
  held: WarClan | null;
  /** The clans that have attacked here this week, the leading one first. */
  clans: (WarClan & { pts: number })[];
}

export interface WarsState {
  ends_at: string;
  signed_in: boolean;
  clan: (WarClan & { members: number; eligible: boolean }) | null;
  /** Null for guests. */
  me: {
    /** Attacks left today. */
    left: number;
    next_at: string;
    /** The districts that the player's clan may attack. */
    allowed: number[];
  } | null;
  rules: {
    /** The number of members that a clan needs to fight. */
    need: number;
    /** The player's coins for a district. */
    reward: number;
    /** In per cent. */
    hold_pct: number;
    team_pct: number;
    team_max: number;
  };
  map: WarDistrict[];
  /** The clans that have fought this week, by districts in the lead, then by points. */
  board: (WarClan & { name: string; lead: number; pts: number })[];
  feed: { handle: string; tag: string; district: number; pts: number }[];
}

export interface WarAttack {
  /** All points, including those for teamwork and for defending. */
  pts: number;
  team: number;
  hold: number;
}
