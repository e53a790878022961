/** What players say to each other in channels and over the maps, and who is about. */

import { isRoom, type RoomKey } from '../hotel.ts';
import type { NameStyle } from './name-styles.ts';

/** For everybody, for whoever is on the map of that number, or for whoever is in that room of the hotel. */
export type ChatChannel = 'plaza' | 'trade' | 'help' | `m${number}` | `r_${RoomKey}`;

/** Whether it is one that everybody may read. */
export function isChannel(name: string): name is ChatChannel {
  return /^(plaza|trade|help|m[0-7])$/.test(name);
}

/** The room that a channel belongs to. */
export function roomOf(channel: string) {
  const key = channel.slice(2);
  return channel.startsWith('r_') && isRoom(key) ? key : null;
}

/** The map that a channel belongs to. */
export function mapOf(channel: ChatChannel) {
  return channel.startsWith('m') ? Number(channel.slice(1)) : null;
}

export interface ChatMessage {
  /** Rises over time. */
  id: number;
  /** A text, an emoji that floats over the map, or fireworks there. */
  kind: 'msg' | 'emote' | 'fx';
  h: string;
  s: NameStyle;
  /** The level when it was said. */
  lv: number;
  t: string;
  at: string;
  mine: boolean;
}

export interface ChatNews {
  /** How many players are online, on that map or on all of them. */
  online: number;
  /** Oldest first. */
  msgs: ChatMessage[];
}

declare module '../city.ts' {
  interface MeRecord {
    /** When the player was last on another device. */
    elsewhere_at?: string | null;
  }
}

export interface OnlineRow {
  h: string;
  /** The map's number. */
  w: number;
  s: NameStyle;
  lv: number;
  mine: boolean;
  /** One of the city's own people, who are out and about as players are. */
  npc: boolean;
}

export const MOST_CHAT_LETTERS = 280;

export const EMOTES = ['👋', '🎉', '🔥', '🚀', '💎', '🐂', '😂', '❤️', '👏', '🤝'];
