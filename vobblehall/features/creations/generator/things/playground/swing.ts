/*
 * Draws a swing in its frame, either at rest or caught in motion. One value shifts the seat and
 * the rope ends along y and lifts both by half that distance.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { GRASS } from '../../tones.ts';

export const swing: Builder = (kit, wish) => {
  const { pi, box, rod, cyl, both, vary } = kit;
  const [frame, rope] = [pi(vxC(wish, 0, vary('#e84142', '#3a6df0', '#8b5a2b'))), pi('#f3e7c9')];
  const seat = pi(wish.parts.seat ?? vxC(wish, 1, '#ffc21f'));
  const moves = vary(0, 4, -3);
  cyl(10, 10, 0, 1, 9.9, pi(GRASS));
  both((x) => {
    for (const y of [3.4, 16.6]) rod([x(2.4), y, 1], [x(2.4), 10, 22], 0.9, frame);
    box(x(2), 6, 8, x(3), 14, 9, frame);
    // With a shift of 4 the rope ends at y 14, z 8, inside a seat covering y 12 to 16 and z 7 to
    // 8.2.
    rod([x(6), 10, 21], [x(6), 10 + moves, 6 + Math.abs(moves) * 0.5], 0.5, rope);
  });
  rod([1.6, 10, 22], [18.4, 10, 22], 1, frame);
  const high = 5 + Math.abs(moves) * 0.5;
  box(5, 8 + moves, high, 15, 12 + moves, high + 1.2, seat);
};
