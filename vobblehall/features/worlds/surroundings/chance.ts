/**
 * From 0 to 999, always the same for the same two numbers: every player sees the same land. The third step must be formed
 * as a double, or every tree stands elsewhere.
 */
export function scatter(a: number, b: number) {
  let mixed = (a * 374761393 + b * 668265263) | 0;
  mixed ^= mixed >>> 13;
  mixed = (mixed * 1274126177) | 0;
  return ((mixed ^ (mixed >>> 16)) >>> 0) % 1000;
}
