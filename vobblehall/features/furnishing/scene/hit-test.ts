/*
 * Finds what lies under a point in the view turned by `k`. Pieces and objects become entries with
 * their extent in that view and a hit check that runs only when called. Rugs are kept apart and
 * tried last, so a rug is found only where nothing standing is hit.
 */
import { isRug } from '../../../../records/furnishing/layout.ts';
import { isOnPiece } from '../../indoors/drawing/furniture.ts';
import { foremostHit } from '../../indoors/order.ts';
import type { Point } from '../../indoors/presses.ts';
import { at } from '../../indoors/view.ts';
import type { FloorObject, RoomState, StandingPiece } from '../room.ts';
import { OBJECT, rotatedPiece, spanOf } from './things.ts';
import { rotatedCells } from './turns.ts';

/** Returns the foremost piece or object at a point, or else a rug. */
export function thingAt(
  room: RoomState,
  k: number,
  point: Point,
): { piece?: StandingPiece; object?: FloorObject } | undefined {
  const pieces = room.items.map((piece) => {
    const seen = rotatedPiece(room, piece, k);
    return { piece, ...spanOf(seen), isHit: () => isOnPiece(seen, point) };
  });
  const objects = room.objs.map((object) => {
    const seen = rotatedCells({ ...object, w: 1, d: 1 }, k, room.N);
    const [x, y] = at(seen.i + 0.5, seen.j + 0.5);
    // The hit area is a square that stands on the middle of the cell: half of `OBJECT` to either
    // side, and `OBJECT` upwards from `y`.
    const isHit = () => Math.abs(point.x - x) < OBJECT / 2 && point.y < y && point.y > y - OBJECT;
    return { object, ...spanOf(seen), isHit };
  });
  const rugs = pieces.filter(({ piece }) => isRug(piece.code));
  const standing = [...pieces.filter((piece) => !rugs.includes(piece)), ...objects];
  // Where rugs overlap, the one later in `room.items` wins.
  return foremostHit(standing) ?? rugs.findLast(({ isHit }) => isHit());
}
