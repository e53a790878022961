/*
 * Draws a diamond kite in two colours with crossed sticks, above a round patch of ground. Its tail
 * zigzags down to that ground, with bows along the way.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';

export const kite: Builder = (kit, wish) => {
  const { pi, solid, box, rod, cyl, vary } = kit;
  const [cloth, other] = [
    pi(vxC(wish, 0, vary('#e84142', '#3a9ad0', '#8a5cf6'))),
    pi(vxC(wish, 1, '#ffd23f')),
  ];
  const ground = vary('#6cc551', '#f0dba0', '#f7fbff');
  cyl(10, 10, 0, 1, 6, pi(ground));
  solid((x, y, z) => {
    const [dx, dz] = [x - 10, z - 18];
    // The edge is where both shares add up to 1. The different divisors put the top at z 25.4 and
    // the bottom at z 7, with the widest point at z 18.
    const inside = Math.abs(dx) / 8 + Math.abs(dz) / (dz > 0 ? 7.4 : 11);
    // Opposite quarters get the same colour.
    return inside < 1 && Math.abs(y - 10) < 0.9 && (dx > 0 === dz > 0 ? cloth : other);
  });
  rod([10, 11, 8], [10, 11, 25], 0.4, pi('#8b5a2b'));
  rod([2.4, 11, 18], [17.6, 11, 18], 0.4, pi('#8b5a2b'));
  const tail = [
    [10, 7],
    [12, 5.4],
    [10, 3.8],
    [8, 2.4],
    [10, 1],
  ] as const;
  for (const [at, [x, z]] of tail.entries()) {
    // The last point has no successor and joins to itself. It gets no bow either, so five points
    // carry four bows.
    const [toX, toZ] = tail[at + 1] ?? [x, z];
    rod([x, 10, z], [toX, 10, toZ], 0.4, pi('#f4f4f2'));
    const bow = pi(wish.parts.bow ?? (at % 2 ? '#3dbb5c' : '#ff5fa2'));
    if (at < 4) box(x - 1.6, 9.4, z - 0.6, x + 1.6, 10.8, z + 0.6, bow);
  }
};
