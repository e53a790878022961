/**
 * Hashes two numbers to one from 0 to 999. It decides where trees stand for all players, so the results must never
 * change: the third step has to multiply doubles, unlike `Math.imul`.
 */
export function scatter(a: number, b: number) {
  let mixed = (a * 374761393 + b * 668265263) | 0;
  mixed ^= mixed >>> 13;
  mixed = (mixed * 1274126177) | 0;
  return ((mixed ^ (mixed >>> 16)) >>> 0) % 1000;
}
