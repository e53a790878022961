/** Clans as everybody sees them, and the rules that their page and the server share. */
import type { ClanLogo } from './logo.ts';

/** Members that a clan has room for. */
export const CLAN_PLACES = 10;

/** Letters in a clan's name, tag and motto, and in a message on its wall. */
export const CLAN_LETTERS = { name: 24, tag: 5, motto: 80, post: 200 };

/** A clan's tag as the server takes what somebody typed: its letters and digits. */
export function tagIn(typed: string) {
  return typed.toUpperCase().replace(/[^A-Z0-9]/g, '');
}

/** In the weekly battle, a return is measured by as many coins at least: else a lucky bet of 100 would win the week. */
export const LEAST_INVESTED = 10_000;

export const TOP_LEVEL = 20;

/** The experience with which a level is complete. */
export function clNeed(level: number) {
  return 300 * level + 30 * level * (level - 1);
}

/** The level that a clan has with its experience. */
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
  /** Anybody may join; else the leader and the officers are asked. */
  open: boolean;
  created_at: string;
  live_rank: number;
  /** In this week's battle. */
  score: number;
  members: number;
  /** Weeks won. */
  wins: number;
  /** AI traders only. */
  is_bot: boolean;
  avg_ret: number | null;
}

export type ClanRole = 'leader' | 'officer' | 'member';

/** A row of `clan_members_live`. */
export interface ClanMember {
  handle: string;
  handle_key: string;
  role: ClanRole;
  /** The return of the week, in per cent. */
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
