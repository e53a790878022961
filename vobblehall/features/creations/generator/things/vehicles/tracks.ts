/*
 * Draws a pair of chain tracks along y with rounded ends, and wheels on their outer sides.
 */
import type { VoxelKit } from '../../kit.ts';

export function tracks({ pi, solid }: VoxelKit, wheel: number, { from, to }: { from: number; to: number }) {
  const chain = pi('#23262e');
  solid((x, y, z) => {
    const out = Math.abs(x - 10);
    if (out < 4 || out > 8 || z > 5) return false;
    const end = Math.max(0, from + 2.5 - y, y - to + 2.5);
    if (Math.hypot(end, z - 2.5) > 2.5) return false;
    // Wheels repeat every 3 units: with from 0, y 1.5 and y 4.5 both give 0, a centre.
    const hub = Math.abs(((y - from) % 3) - 1.5);
    return out > 7 && end < 1.6 && Math.hypot(hub, z - 2.5) < 1.2 ? wheel : chain;
  });
}
