/*
 * Answers where players can stand and sit, from the furniture and objects in the room. A plan
 * keeps the arrays it was built from, while room.ts replaces them when something is placed or
 * stored, so a new plan is needed after that.
 */
import type { Front } from '../../../../records/fronts.ts';
import { cellsOf, isRug } from '../../../../records/furnishing/layout.ts';
import type { Plan, Tile } from '../../indoors/path.ts';
import type { RoomState, StandingPiece } from '../room.ts';
import { frontOf } from './turns.ts';

const SEATS = ['sofa', 'armchair', 'chair'];

export function isSeat({ code }: StandingPiece) {
  return SEATS.includes(code);
}

/** Where players can walk and sit in a room, including unsaved changes. */
export function planOf(room: RoomState): Plan {
  const { N, items, objs } = room;
  return {
    canStand(x, y) {
      const isInside = x >= 0 && y >= 0 && x < N && y < N;
      if (!isInside || objs.some(({ gx, gy }) => gx === x && gy === y)) return false;
      // Seats count as standable because players walk onto them to sit down.
      return items.every((piece) => isRug(piece.code) || isSeat(piece) || !covers(room, piece, { x, y }));
    },
    seatAt(x, y): Front | undefined {
      const seat = items.find((piece) => isSeat(piece) && covers(room, piece, { x, y }));
      return seat && frontOf(seat.r);
    },
  };
}

export function covers({ catalogue }: RoomState, piece: StandingPiece, { x, y }: Tile) {
  const { gx, gy, w, d } = cellsOf(catalogue, piece);
  // The far edges are excluded: a piece at `gx` 2 with `w` 2 covers columns 2 and 3, not 4.
  return x >= gx && y >= gy && x < gx + w && y < gy + d;
}
