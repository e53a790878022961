/*
 * Works out which part of the lot to highlight for the current tool and pointer, as a box between
 * two corners. It only reads the editor, and uses the same `straightEnd` as the drawing of walls,
 * so the preview matches the result.
 */
import type { Cell, Corner, Segment } from './editing/edit.ts';
import { isOnLot } from './editing/floors.ts';
import { straightEnd } from './editing/walls.ts';
import type { Editor } from './editor.ts';
import { isEmpty } from './same-house.ts';

export type Box = readonly [Corner, Corner];

/** What a press would change, between two corners. */
export interface Marked {
  what: 'first room' | 'corner' | 'room' | 'line' | 'wall' | 'cell';
  /**
   * The corners of a dragged room come in the order of the drag, so the first may be the greater
   * one.
   */
  box: Box;
}

/** The outline that an empty lot suggests for the first room. */
const FIRST_ROOM: Box = [
  [3, 3],
  [7, 6],
];

/** Shared by the flat and the 3D view. */
export function markedBy({ tool, drag, hover, d, moving }: Editor): Marked | undefined {
  if (!hover) return tool === 'room' && isEmpty(d) ? { what: 'first room', box: FIRST_ROOM } : undefined;
  const { corner, segment, cell, item } = hover;
  if (tool === 'none') return undefined;
  if (tool === 'room' || tool === 'wall') {
    const from = drag?.from.corner;
    if (!from) return { what: 'corner', box: [corner, corner] };
    if (tool === 'room') return { what: 'room', box: [from, corner] };
    return { what: 'line', box: [from, straightEnd(from, corner)] };
  }
  if (tool === 'open' || tool === 'paint' || tool === 'erasew')
    return segment ? { what: 'wall', box: endsOf(segment) } : undefined;
  // While a piece is dragged or about to be moved, the target is the cell under the pointer, not
  // the piece seen there.
  const isPiece = tool === 'erase' || (tool === 'select' && !drag && !moving);
  const target = (isPiece && item) || cell;
  return isOnLot(target) ? { what: 'cell', box: boxOf(target) } : undefined;
}

export function boxOf([x, y]: Cell): Box {
  return [
    [x, y],
    [x + 1, y + 1],
  ];
}

function endsOf([x, y, direction]: Segment): Box {
  // For a wall, the box has no width in one direction.
  return [[x, y], direction === 'h' ? [x + 1, y] : [x, y + 1]];
}
