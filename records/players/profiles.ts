import type { Avatar } from '../town.ts';
import type { Notice } from './notices.ts';

/** Colours of profile cards. The first one is the default. */
export const CARD_COLOURS = [
  '#e84142',
  '#f5c542',
  '#3ecf8e',
  '#3b82f6',
  '#a259ff',
  '#ff7aa8',
  '#ff9f43',
  '#16b8c9',
  '#8a8f98',
];

/** The longest bio, ticker, message and gift note, in letters. */
export const MAX_LENGTHS = { bio: 160, fav: 12, message: 500, note: 80 };

/** The coins in a gift, and how many a player can give in a day, and get. */
export const GIFT = { least: 100, most: 25_000, aDay: 50_000 };

/** Coins from rent that can't be given away. By then, the server can tell whether two players share a home. */
export const FIRST_RENT = 7_500;

export interface PlayerProfile {
  handle: string;
  color: string;
  titles: string[];
  level: number;
  /** The rank among all empires, by value. */
  rank: number;
  clan: string | null;
  bio: string;
  /** The favourite ticker. */
  fav: string;
  look: Avatar;
  value: number;
  /** Plots in the main city, and on Zare Vurez. */
  plots: number;
  island: number;
  ach: string[];
  limited: number;
  joined: string;
  /** Most expensive first. */
  buildings: { item: string; n: number }[];
  garage: { model: string }[];
  bets: { won: number; played: number } | null;
  /** Shares of the city's companies, the largest holding first. */
  shares: { code: string; n: number }[];
  /** Whether the player has sold a creation. */
  seller: boolean;
  /** The plot of the player's best home. */
  home: { x: number; y: number } | null;
}

export interface Gift {
  from: string;
  note: string | null;
  coins: number;
  at: string;
}

export interface SocialCounts {
  followers: number;
  following: number;
  /** Whether the current player follows this one, or has asked to. */
  me: 'accepted' | 'pending' | '';
}

export interface Inbox {
  /** Players who ask to follow the player, newest first. */
  requests: { h: string; at: string }[];
  /** The last message of each chat, newest first. */
  convs: { h: string; preview: string; unread: number; at: string }[];
  unread: number;
  /** New gifts. Each is only sent once. */
  gifts: Gift[];
  /** Other new notifications, newest first. Each is only sent once. */
  notices: Notice[];
  /** Ids of earlier notifications that are outdated. */
  settled?: number[];
}

export interface Thread {
  /** Oldest first. */
  msgs: { id: number; body: string; at: string; mine: boolean }[];
  blocked: boolean;
}
