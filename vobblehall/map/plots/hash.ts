/** Constant for each plot, from 0 to 999. Trees, shells and wear depend on it. `Math.imul` would give another city. */
export function hsh(x: number, y: number): number {
  let mixed = (x * 73856093) ^ (y * 19349663);
  mixed ^= mixed >> 13;
  const spread = (mixed * 1274126177) | 0;
  return ((spread ^ (spread >> 16)) >>> 0) % 1000;
}

export function textHash(text: string) {
  let sum = 0;
  for (let index = 0; index < text.length; index++) sum = (sum * 31 + text.charCodeAt(index)) | 0;
  return sum >>> 0;
}

const CELL = 3.2;

/** Noise from 0 to 1 that differs little between neighbouring plots. */
export function gNoise(x: number, y: number): number {
  const column = Math.floor(x / CELL);
  const row = Math.floor(y / CELL);
  const right = smooth(x / CELL - column);
  const down = smooth(y / CELL - row);
  const top = blend(corner(column, row), corner(column + 1, row), right);
  const bottom = blend(corner(column, row + 1), corner(column + 1, row + 1), right);
  return blend(top, bottom, down);
}

function corner(column: number, row: number): number {
  return hsh(7 * column + 311, 13 * row + 97) / 1000;
}

function smooth(share: number): number {
  return share * share * (3 - 2 * share);
}

function blend(from: number, to: number, share: number): number {
  return from + (to - from) * share;
}
