import type { RoomAct, RoomKey } from '../hotel.ts';
import type { ChatMessage } from './chat.ts';
import type { NameStyle } from './name-styles.ts';

export interface RoomGuest {
  h: string;
  x: number;
  y: number;
  a: RoomAct;
  /** When the act began, by the server's clock. A new value restarts the animation. */
  aa: string;
  s: NameStyle;
  lv: number;
  mine: boolean;
}

/** Guests and messages are only visible to players in the same room. */
export interface RoomState {
  rooms: Record<RoomKey, number>;
  /** The room that the player is in, on any device. */
  here: RoomKey | null;
  players: RoomGuest[];
  /** Oldest first. Begins one minute before the player came. */
  chat: ChatMessage[];
  vip: boolean;
}
