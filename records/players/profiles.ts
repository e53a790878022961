/** What players see of each other, and what passes between two of them. */
import type { Avatar } from '../town.ts';
import type { Notice } from './notices.ts';

/** Colours of a card; the first one is everybody's until they choose. */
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

/** Letters in a bio, a ticker, a message, and the note with a gift. */
export const MOST_LETTERS = { bio: 160, fav: 12, message: 500, note: 80 };

/** Coins in a gift. */
export const GIFT = { least: 100, most: 25_000 };

/** Rent of the first days can't be given away: until then, nobody can tell whether two players share a home. */
export const FIRST_RENT = 7_500;

export interface PlayerProfile {
  handle: string;
  color: string;
  titles: string[];
  level: number;
  /** The place among all empires, by worth. */
  rank: number;
  /** The clan's tag. */
  clan: string | null;
  bio: string;
  /** The favourite ticker. */
  fav: string;
  look: Avatar;
  value: number;
  /** In the city, and on Zare Vurez. */
  plots: number;
  island: number;
  /** The codes of the achievements that are unlocked. */
  ach: string[];
  /** How many limited buildings. */
  limited: number;
  joined: string;
  /** The dearest first. */
  buildings: { item: string; n: number }[];
  garage: { model: string }[];
  /** Bets on the Nasdaq; nothing for who has never placed one. */
  bets: { won: number; played: number } | null;
  /** Of the city's companies, the most first. */
  shares: { code: string; n: number }[];
  /** Has sold something of their own making. */
  seller: boolean;
  /** Where the player's best home stands. */
  home: { x: number; y: number } | null;
}

export interface Gift {
  from: string;
  note: string | null;
  /** What arrived. */
  coins: number;
  at: string;
}

export interface SocialCounts {
  followers: number;
  following: number;
  /** How far the caller's own wish to follow this player has come. */
  me: 'accepted' | 'pending' | '';
}

export interface Inbox {
  /** Who asks to follow the player, the latest first. */
  requests: { h: string; at: string }[];
  /** The latest message of each chat, the newest first. */
  convs: { h: string; preview: string; unread: number; at: string }[];
  /** All unread messages. */
  unread: number;
  /** Gifts that the player hears of now, and only now. */
  gifts: Gift[];
  /** What else has happened to the player, told once as well, the latest first. */
  notices: Notice[];
  /** By their numbers: notices of earlier times on which things have gone on since. */
  settled?: number[];
}

export interface Thread {
  /** Oldest first. */
  msgs: { id: number; body: string; at: string; mine: boolean }[];
  /** The player has blocked the other one. */
  blocked: boolean;
}
