import type { RoomState, StandingPiece } from '../room.ts';

export type Tab = 'furn' | 'shop' | 'art' | 'style';

export interface RoomWindow {
  draw(): void;
  /** The label of what players can do with a piece, such as "🛋️ Sit down". */
  actionOf(piece: StandingPiece): string | undefined;
  /** Walks to the piece, and does what `actionOf` says. */
  use(piece: StandingPiece): void;
  /** Turns the camera to the walls with paintings. */
  showWalls(): void;
  /** Closes the room. Returns false if the owner decides to stay. */
  leave(): Promise<boolean>;
}

export interface Column {
  room: RoomState;
  window: RoomWindow;
  /** Redraws the room and the column. Call it after every change. */
  changed(): void;
  open(tab: Tab): void;
}
