/*
 * Builds a brick fireplace from the floor up: hearth, wall, opening, mantel and chimney, then logs
 * and flames. The opening is cut after the bricks are laid, so it removes those in its way. The
 * varied choice decides what hangs on or above the mantel, and two candles finish every version.
 */
import { vxC, vxM } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { BLACK, darker, GOLD } from '../../tones.ts';

export const fireplace: Builder = (kit, wish) => {
  const { pi, box, sph, both, vary, R } = kit;
  const above = vary('clock', 'stockings', 'picture');
  const colour = vxC(wish, 0, vary('#c9bda6', '#b5523b', '#8b919b'));
  const [wall, dark] = [pi(colour, vxM(wish, 'stone')), pi(darker(colour, 0.22), vxM(wish, 'stone'))];
  const [soot, wood] = [pi('#1d1512', 'stone'), pi(vxC(wish, 1, '#8b5a2b'), 'wood')];
  box(0, 3, 0, 20, 18, 1, dark);
  box(1, 4, 1, 19, 13, 13, wall);
  // Rows alternate their start to give a brick bond: z = 1 starts at x = 1 and z = 3 at x = 3,
  // each with bricks two wide and gaps of two.
  for (let z = 1; z < 13; z += 2)
    for (let x = 1 + (z % 4 === 1 ? 0 : 2); x < 19; x += 4) box(x, 12, z, x + 2, 13, z + 1, dark);
  // Filling with soot and then clearing a slightly smaller space leaves a dark lining at the back
  // and top.
  box(5, 7, 1, 15, 13, 10, soot);
  box(5, 8, 1, 15, 13, 9, 0);
  box(0, 4, 13, 20, 15, 15, wood);
  box(4, 4, 15, 16, 10, 26, wish.parts.chimney ? pi(wish.parts.chimney, 'stone') : wall);
  // The middle row shifts by 2, and its last brick still ends at x 16, the chimney's edge.
  for (const z of [16, 20, 24])
    for (const x of [4, 8, 12])
      box(x + (z === 20 ? 2 : 0), 9, z, x + 2 + (z === 20 ? 2 : 0), 10, z + 2, dark);
  for (const z of [1.5, 3]) kit.rod([6.5, 11, z], [13.5, 11 - (z > 2 ? 1 : 0), z], 1, wood);
  // Flames peak in the middle: flame 2 gains 2.8 before R() and rounding, while flames 0 and 4
  // gain nothing.
  for (let flame = 0; flame < 5; flame++) {
    const x = 7 + flame * 1.5;
    box(
      x - 0.5,
      10,
      3,
      x + 1,
      12,
      5 + Math.round((2 - Math.abs(flame - 2)) * 1.4 + R()),
      pi(flame % 2 ? '#ff5a1f' : '#ffb020', 'neon'),
    );
  }
  if (above === 'clock') {
    kit.solid((x, y, z) => Math.hypot(x - 10, z - 20.5) <= 3.4 && y > 10 && y < 11.6 && pi('#f4f4f2'));
    box(9.6, 11, 20, 10.6, 12, 23, pi(BLACK));
    box(9.6, 11, 20, 12, 12, 21, pi(BLACK));
  } else if (above === 'picture') {
    box(6, 10, 17, 14, 11, 24, pi(GOLD, 'gold'));
    box(7, 11, 18, 13, 12, 21, pi('#3dbb5c'));
    box(7, 11, 21, 13, 12, 23, pi('#7cc4ff'));
  } else
    for (const [index, x] of [3, 9, 15].entries()) {
      const sock = pi(['#e84142', '#3dbb5c', '#3a6df0'][index] as string);
      box(x, 14, 9, x + 2, 16, 13, sock);
      box(x, 14, 9, x + 3, 16, 11, sock);
      box(x, 14, 12, x + 2, 16, 13.4, pi('#ffffff'));
    }
  both((x) => {
    box(x(2), 9, 15, x(3.5), 10.5, 18, pi('#f3e7c9'));
    sph(x(2.75), 9.75, 19, 0.7, pi('#ffb020', 'neon'));
  });
};
