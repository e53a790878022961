import { PIXELS } from '../../../../../records/creations/art.ts';

/** The digit of a cell where nothing is. */
export const NOTHING = 'f';
export const EMPTY = NOTHING.repeat(PIXELS * PIXELS);

/** The cell at a point of the picture, whose sides are 1 long; nothing beside it. */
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

/** Fills whatever is connected to a cell and looks like it. */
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
