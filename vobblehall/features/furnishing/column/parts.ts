import type { RoomState, StandingPiece } from '../room.ts';

export type Tab = 'furn' | 'shop' | 'art' | 'style';

/** What the window of a room does for the column. */
export interface RoomWindow {
  /** Draws the room anew. */
  draw(): void;
  /** What the player can do with a piece, such as "🛋️ Sit down". */
  actionOf(piece: StandingPiece): string | undefined;
  /** Walks there and does that. */
  use(piece: StandingPiece): void;
  /** Turns to the walls with paintings. */
  showWalls(): void;
  /** Closes the room, unless its owner wants to stay. */
  leave(): Promise<boolean>;
}

/** What a part of the column is built with. */
export interface Column {
  room: RoomState;
  window: RoomWindow;
  /** After every change: shows the room and the column as they are now. */
  changed(): void;
  /** Shows another tab. */
  open(tab: Tab): void;
}
