/*
 * Builds a front-loading washing machine or an oven from the same body and control panel. Words in
 * the wish select the oven, which adds its door, rings and pan and then returns. The washing
 * machine goes on to a round door and something on top.
 */
import { vxC, vxM } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { darker } from '../../tones.ts';
import { vxHas } from '../../words.ts';

/** Also builds ovens, which only differ in their door and the things on top. */
export const washingMachine: Builder = (kit, wish) => {
  const { pi, box, cyl, solid, rod, vary } = kit;
  const on = vary('basket', 'soap', 'towels');
  // The list mixes English and Dutch words, and a result of 0 or higher counts as a match.
  const cooks = vxHas(wish.t, ['oven', 'stove', 'cooker', 'fornuis']) >= 0;
  const colour = vxC(wish, 0, vary('#f4f7fa', '#7fd0c4', '#ffb0c4'));
  const [body, line] = [pi(colour, vxM(wish)), pi(darker(colour, 0.2))];
  // This paint serves both the square oven door and the round rim, so a wished door colour works
  // for either.
  const ring = pi(wish.parts.door ?? vxC(wish, 1, '#9aa1ad'), 'metal');
  box(2, 3, 0, 18, 16, 1, pi('#3b3f48'));
  box(1, 2, 1, 19, 16, 19, body);
  box(1, 16, 15, 19, 17, 16, line);
  for (const x of [3, 6]) box(x, 16, 16, x + 2, 17, 18, pi(x === 3 ? '#e84142' : '#3a9ad0'));
  box(12, 16, 16, 17, 17, 18, pi('#2a3d52', 'neon'));
  if (cooks) {
    box(3, 16, 3, 17, 17, 14, ring);
    box(5, 17, 5, 15, 18, 11, pi('#ff9a3a', 'neon'));
    box(4, 17, 12, 16, 18.4, 13, pi('#c9ced6', 'metal'));
    for (const x of [6, 14]) for (const y of [6, 12]) cyl(x, y, 19, 20, 2.4, pi('#2a2d35'));
    // The pan shares its centre with the ring at x 6, y 12, and starts at z 20 where the ring
    // ends.
    cyl(6, 12, 20, 23, 2.6, pi('#e84142', 'metal'));
    rod([8, 13, 22], [11, 15, 22], 0.6, pi('#2a2d35'));
    return;
  }
  const [water, wash] = [pi('#3a8fd0', 'metal'), pi('#ffb020')];
  solid((x, y, z) => {
    const far = Math.hypot(x - 10, z - 8.4);
    if (y < 15.4 || y > 18 || far > 6) return false;
    if (far > 4.4) return ring;
    // The window stops at y 17.4 while the rim runs to 18, which sets the glass back. Laundry
    // shows only low down and right of x 8.
    return y < 17.4 && (z < 7 && x > 8 ? wash : water);
  });
  if (on === 'basket') {
    box(4, 5, 19, 13, 13, 23, pi('#d9a066', 'wood'));
    box(5, 6, 23, 9, 12, 24.4, pi('#ff5fa2'));
    box(9, 6, 23, 12, 12, 24, pi('#3a6df0'));
  }
  if (on === 'soap') box(5, 7, 19, 9, 10, 24, pi('#8a5cf6'));
  // Each towel is two high and starts where the last one ended.
  if (on === 'towels')
    for (const [z, tone] of [
      [19, '#3dbb5c'],
      [21, '#ffffff'],
      [23, '#ff8a3d'],
    ] as const)
      box(5, 5, z, 14, 12, z + 2, pi(tone));
};
