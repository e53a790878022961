/** What the server tells of the hotel. */
import type { RoomAct, RoomKey } from '../hotel.ts';
import type { ChatMessage } from './chat.ts';
import type { NameStyle } from './name-styles.ts';

/** Somebody in a room. */
export interface RoomGuest {
  h: string;
  x: number;
  y: number;
  a: RoomAct;
  /** When that act began, by the server's clock: it only tells one wave from the next. */
  aa: string;
  s: NameStyle;
  lv: number;
  mine: boolean;
}

/** Who is in a room, and what they say, is told only to those who are in it. */
export interface RoomState {
  /** How many are in each room. */
  rooms: Record<RoomKey, number>;
  /** The room that the player is in, on whatever device. */
  here: RoomKey | null;
  players: RoomGuest[];
  /** Oldest first; of what was said before the player came, only the last minute. */
  chat: ChatMessage[];
  /** Whether the player may enter the VIP Suite. */
  vip: boolean;
}
