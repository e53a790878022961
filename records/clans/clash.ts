/** The clash of two clans, as its screen sees it. */
import type { ClanLogo } from './logo.ts';

/** A clan that can be challenged, or has been. */
export interface ClashClan {
  id: number;
  tag: string;
  name: string;
  members: number;
  logo: ClanLogo;
  /** The city plays for it: it takes every challenge, and soon. */
  is_bot: boolean;
}

/** A challenge, with the other clan. */
export interface ClashChallenge extends ClashClan {
  /** When it was sent. */
  at: string;
}

export interface ClashSide {
  tag: string;
  logo: ClanLogo | null;
  pts: number;
  /** Members who have attacked. */
  in: number;
  /** Members who take part. */
  size: number;
}

export interface ClashRules {
  /** Members that a clan needs, and its places. */
  need: number;
  cap: number;
  hours: number;
  /** Attacks of every member. */
  per_day: number;
  /** In per cent. */
  team_pct: number;
  team_max: number;
  join_pct: number;
  /** Coins that the reader gets: for a victory, for each attack in it, and otherwise. */
  win: number;
  win_hit: number;
  lose: number;
}

export interface LiveClash {
  us: ClashSide;
  them: ClashSide;
  ends_at: string;
  /** The player takes part, and has so many attacks left. */
  in_roster: boolean;
  left: number;
  /** When new attacks come; none on the last day. */
  next_at: string | null;
  /** What an attack would get for teamwork now, in per cent. */
  team_now: number;
  roster: { handle: string; me: boolean; hits: number; pts: number }[];
  feed: { handle: string; ours: boolean; pts: number; team: number; at: string }[];
}

/** The answer of `clash_state`. */
export interface ClashState {
  signed_in: boolean;
  rules: ClashRules;
  /** The best clans first. */
  board: { tag: string; name: string; logo: ClanLogo; wins: number; losses: number; draws: number }[];
  clan: {
    tag: string;
    name: string;
    logo: ClanLogo;
    members: number;
    /** It has enough members to fight. */
    eligible: boolean;
    /** The player leads it, or is an officer. */
    officer: boolean;
  } | null;
  live: LiveClash | null;
  incoming: ClashChallenge[];
  outgoing: ClashChallenge[];
  targets: ClashClan[];
  history: { result: 'won' | 'lost' | 'drawn'; tag: string; us: number; them: number; coins: number }[];
}

/** How many members have to attack for a victory. */
export function attackersNeeded(
  { size }: Pick<ClashSide, 'size'>,
  { join_pct }: Pick<ClashRules, 'join_pct'>,
) {
  return Math.ceil((size * join_pct) / 100);
}
