import { PIXELS } from '../../../../../records/creations/art.ts';

/** The digit of an empty cell. */
export const NOTHING = 'f';
export const EMPTY = NOTHING.repeat(PIXELS * PIXELS);

/** Returns the cell at a point, whose coordinates are from 0 to 1. Null outside the picture. */
export function cellAt(x: number, y: number) {
  const isInside = x >= 0 && x < 1 && y >= 0 && y < 1;
  return isInside ? PIXELS * Math.floor(PIXELS * y) + Math.floor(PIXELS * x) : null;
}

export function mirrored(cell: number) {
  const column = cell % PIXELS;
  return cell - column + PIXELS - 1 - column;
}

export function withCell(px: string, cell: number, digit: string) {
  return px.slice(0, cell) + digit + px.slice(cell + 1);
}

/** Fills all connected cells of the same colour. */
export function filled(px: string, start: number, digit: string) {
  const before = px[start];
  if (before === digit) return px;
  const cells = [...px];
  const waiting = [start];
  for (let cell = waiting.pop(); cell !== undefined; cell = waiting.pop()) {
    if (cells[cell] !== before) continue;
    cells[cell] = digit;
    const column = cell % PIXELS;
    if (column) waiting.push(cell - 1);
    if (column < PIXELS - 1) waiting.push(cell + 1);
    waiting.push(cell - PIXELS, cell + PIXELS);
  }
  return cells.join('');
}
