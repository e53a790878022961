/** Chat channels, messages over the maps, and who is online. */

import { isRoom, type RoomKey } from '../hotel.ts';
import type { NameStyle } from './name-styles.ts';

/** A public channel, a map's channel (`m` and the map's number) or a hotel room's channel. */
export type ChatChannel = 'plaza' | 'trade' | 'help' | `m${number}` | `r_${RoomKey}`;

/** Whether it is a channel that all players can read. */
export function isChannel(name: string): name is ChatChannel {
  return /^(plaza|trade|help|m[0-7])$/.test(name);
}

export function roomOf(channel: string) {
  const key = channel.slice(2);
  return channel.startsWith('r_') && isRoom(key) ? key : null;
}

export function mapOf(channel: ChatChannel) {
  return channel.startsWith('m') ? Number(channel.slice(1)) : null;
}

export interface ChatMessage {
  /** Increases over time. */
  id: number;
  /** A text, an emoji that floats over the map, or fireworks there. */
  kind: 'msg' | 'emote' | 'fx';
  h: string;
  s: NameStyle;
  /** The player's level at the time. */
  lv: number;
  t: string;
  at: string;
  mine: boolean;
}

export interface ChatNews {
  /** The number of players online, on this map or on all maps. */
  online: number;
  /** Oldest first. */
  msgs: ChatMessage[];
}

declare module '../city.ts' {
  interface MeRecord {
    /** When the player was last online on another device. */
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
  /** Whether it is an AI player. */
  npc: boolean;
}

export const MAX_CHAT_LENGTH = 280;
export const MAX_CHAT_LINES = 10;
/** Players whose reports hide a message in the city's chat, and in the one for accounts of X. */
export const REPORTS_TO_HIDE = { city: 3, herd: 2 };

export const EMOTES = ['👋', '🎉', '🔥', '🚀', '💎', '🐂', '😂', '❤️', '👏', '🤝'];
