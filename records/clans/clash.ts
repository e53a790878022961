import { MAX_CLAN_MEMBERS } from './clan.ts';
import type { ClanLogo } from './logo.ts';

/** Described by `ClashRules`. */
export const clashRules = {
  need: 8,
  cap: MAX_CLAN_MEMBERS,
  hours: 48,
  per_day: 3,
  team_pct: 10,
  team_max: 50,
  join_pct: 60,
};

export const challengeRules = { hoursToAnswer: 24, openAtATime: 3 };

export interface ClashClan {
  id: number;
  tag: string;
  name: string;
  members: number;
  logo: ClanLogo;
  /** Whether the clan has no real players. The city then plays for it, and accepts every challenge quickly. */
  is_bot: boolean;
}

/** A challenge, with the data of the other clan. */
export interface ClashChallenge extends ClashClan {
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
  /** The number of members that a clan needs to fight, and the most that can take part. */
  need: number;
  cap: number;
  hours: number;
  /** Attacks per member. */
  per_day: number;
  /** In per cent. */
  team_pct: number;
  team_max: number;
  join_pct: number;
  /** The player's coins: for a victory, for each attack in a victory, and for any other result. */
  win: number;
  win_hit: number;
  lose: number;
}

export interface LiveClash {
  us: ClashSide;
  them: ClashSide;
  ends_at: string;
  /** Whether the player takes part, and how many attacks they have left. */
  in_roster: boolean;
  left: number;
  /** When the player gets new attacks. Null on the last day. */
  next_at: string | null;
  /** The teamwork bonus of an attack at the moment, in per cent. */
  team_now: number;
  roster: { handle: string; me: boolean; hits: number; pts: number }[];
  feed: { handle: string; ours: boolean; pts: number; team: number; at: string }[];
}

export interface ClashState {
  signed_in: boolean;
  rules: ClashRules;
  /** Best clans first. */
  board: { tag: string; name: string; logo: ClanLogo; wins: number; losses: number; draws: number }[];
  clan: {
    tag: string;
    name: string;
    logo: ClanLogo;
    members: number;
    /** Whether the clan has enough members to fight. */
    eligible: boolean;
    /** Whether the player is the leader or an officer. */
    officer: boolean;
  } | null;
  live: LiveClash | null;
  incoming: ClashChallenge[];
  outgoing: ClashChallenge[];
  targets: ClashClan[];
  history: { result: 'won' | 'lost' | 'drawn'; tag: string; us: number; them: number; coins: number }[];
}

export function attackersNeeded(
  { size }: Pick<ClashSide, 'size'>,
  { join_pct }: Pick<ClashRules, 'join_pct'>,
) {
  return Math.ceil((size * join_pct) / 100);
}
