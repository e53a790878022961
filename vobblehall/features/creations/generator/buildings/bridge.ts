/*
 * Builds an arched bridge over water between two grass banks, with lamps at its ends and a boat,
 * ducks or lilies in front. The bridge is not put together from boxes: a function decides for each
 * point whether it is empty, wall, road or rail.
 */
import { vxC, vxM } from '../description.ts';
import type { Builder } from '../entry.ts';
import { darker, GRASS } from '../tones.ts';
import { bush } from './grounds.ts';

export const bridge: Builder = (kit, wish) => {
  const { pi, box, solid, both, X, Y, vary } = kit;
  const passes = vary('boat', 'ducks', 'lilies');
  const colour = vxC(wish, 0, vary('#c9a27a', '#b5523b', '#a9adb5'));
  const [wall, rail] = [pi(colour, vxM(wish)), pi(vxC(wish, 1, darker(colour, 0.35)))];
  const [road, edge] = [pi('#e9e0cd', 'stone'), pi(darker(colour, 0.2))];
  const [middle, from, to] = [X / 2, Math.round(Y * 0.25), Math.round(Y * 0.7)];
  const bank = Math.max(2, Math.round(X * 0.14));
  box(0, 0, 0, X, Y, 1, pi('#2fa6e8'));
  both((x) => box(x(0), 0, 0, x(bank), Y, 2, pi(GRASS)));
  // Half the width of the opening. With X 20 the middle is 10 and a bank 3, which gives 6.5.
  const arch = middle - bank - 0.5;
  solid((x, y, z) => {
    const out = Math.abs(x - middle);
    // The road curves down from 10.5 in the middle to 4.5 at both ends.
    const top = 10.5 - (out / middle) ** 2 * 6;
    const high = z - top;
    // Stretches the height so that the opening is 7 high whatever its width. In the middle it ends
    // at height 8, which leaves 2.5 up to the top of the road.
    const under = Math.hypot(out, (z - 1) * (arch / 7));
    if (y < from || y > to || z < 1 || under < arch) return false;
    // The outermost cell on both sides carries the rail, up to 2 above the road, and an edge of
    // 1.2 around the opening.
    if (y < from + 1 || y > to - 1) {
      if (high > 0) return high < 2 && rail;
      return under < arch + 1.2 ? edge : wall;
    }
    return high < 0 && (high > -1 ? road : wall);
  });
  const light = pi(wish.parts.lights ?? '#ffe08a', 'neon');
  both((x) => {
    for (const y of [from, to - 1]) {
      box(x(0), y, 1, x(1), y + 1, 10, rail);
      box(x(0), y, 10, x(1), y + 1, 12, light);
    }
  });
  if (passes === 'boat') {
    box(middle - 1, Y - 4, 1, middle + 1, Y, 2, pi('#8b5a2b', 'wood'));
    box(middle - 0.5, Y - 3, 2, middle + 0.5, Y - 2, 5, pi('#fbfaf6'));
  }
  if (passes === 'ducks')
    for (const x of [-2, 1]) box(middle + x, Y - 2, 1, middle + x + 1, Y - 1, 2, pi('#ffd23f'));
  if (passes === 'lilies')
    for (const x of [-3, 1]) box(middle + x, Y - 3, 1, middle + x + 2, Y - 1, 1.6, pi('#3dbb5c'));
  bush(kit, X - 1.6, Y - 1.6, 2, 1.3);
};
