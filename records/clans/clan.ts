import type { ClanLogo } from './logo.ts';

export const MAX_CLAN_MEMBERS = 10;

/** The longest name, tag, motto and wall message, in letters. */
export const CLAN_LETTERS = { name: 24, tag: 5, motto: 80, post: 200 };
export const MIN_LENGTHS = { name: 3, tag: 2 };

/** Turns input into a valid tag of capital letters and digits. */
export function tagIn(typed: string) {
  return typed.toUpperCase().replace(/[^A-Z0-9]/g, '');
}

/** Returns are calculated on at least this many coins. Otherwise, a lucky bet of 100 would win the weekly battle. */
export const MIN_INVESTED = 10_000;

/** Points in the weekly battle: for each per cent of the return, each trading day, and each prediction up to a limit. */
export const battlePays = { percent: 20, tradingDay: 10, prediction: 5, mostPredictions: 10 };

/** Experience for the best three clans of a week. */
export const placeExperience = [500, 300, 200];

export const TOP_LEVEL = 20;

/** The total experience that completes a level. */
export function clNeed(level: number) {
  return 300 * level + 30 * level * (level - 1);
}

export function clanLevel(xp: number) {
  let level = 1;
  while (level < TOP_LEVEL && xp >= clNeed(level)) level++;
  return level;
}

/** A row of `clan_board`. */
export interface ClanRow {
  id: number;
  name: string;
  tag: string;
  motto: string;
  logo: ClanLogo;
  level: number;
  xp: number;
  /** Whether players can join without asking the leader or an officer. */
  open: boolean;
  created_at: string;
  live_rank: number;
  /** In this week's battle. */
  score: number;
  members: number;
  /** Weeks won. */
  wins: number;
  /** Whether all members are AI traders. */
  is_bot: boolean;
  avg_ret: number | null;
}

export type ClanRole = 'leader' | 'officer' | 'member';

/** A row of `clan_members_live`. */
export interface ClanMember {
  handle: string;
  handle_key: string;
  role: ClanRole;
  /** This week's return, in per cent. */
  ret_pct: number;
  trade_days: number;
  preds: number;
  score: number;
  joined_at: string;
}

export interface ClanChallenge {
  code: string;
  title: string;
  descr: string;
  xp: number;
  done: boolean;
  progress: number;
  goal: number;
}
