import { STOREY_LEVELS, STOREYS } from '../../../../records/houses/house-design.ts';
import type { Piece } from '../../../../records/houses/pieces.ts';

/** Returns why a storey is locked, or an empty string. */
export function whyNoStorey(storey: number, level: number) {
  const needed = STOREY_LEVELS[storey] ?? 0;
  if (level >= needed) return '';
  return `🔒 The ${STOREYS[storey]} unlocks at empire level ${needed}. You are level ${level}.`;
}

/** Returns why a piece is locked, or an empty string. */
export function whyNoPiece(piece: Pick<Piece, 'name' | 'level'>, level: number) {
  if (level >= piece.level) return '';
  return `🔒 ${piece.name} unlocks at empire level ${piece.level}. You are level ${level}.`;
}
