/** The footprints of furniture and guests, by which they are sorted for drawing and for taps. */
import { type Piece, ROOMS, type RoomKey } from '../../../../records/hotel.ts';
import type { Span } from '../../indoors/order.ts';
import type { Guest } from './guests.ts';

export function isFlat({ code }: Piece) {
  return code === 'fu_rug' || code === 'ho_pool';
}

export function piecesIn(room: RoomKey): (Span & { piece: Piece })[] {
  return ROOMS[room].f
    .filter((piece) => !isFlat(piece))
    .map((piece) => {
      const { i, j, w, d, front } = piece;
      return { piece, x: i, y: j, endX: i + w, endY: j + d, front };
    });
}

export function spanOf({ x, y }: Guest): Span {
  return { x: x + 0.25, y: y + 0.25, endX: x + 0.75, endY: y + 0.75 };
}
