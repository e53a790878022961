/*
 * Builds a round drum with a ball-shaped roof. The drum, its windows and the ball come first,
 * because the core, the rim and the slit are drawn over them. A wish that mentions a mosque keeps
 * the roof closed and gains two towers with gold tips; other wishes may get an open slit with a
 * telescope, with or without hanging stars.
 */
import { vxC, vxM } from '../description.ts';
import type { Builder } from '../entry.ts';
import { GOLD, GRASS, lighter } from '../tones.ts';
import { vxHas } from '../words.ts';
import { bush } from './grounds.ts';

export const dome: Builder = (kit, wish) => {
  const { pi, X, Y, box, cyl, cone, sph, rod, both, stud, vary } = kit;
  const isMosque = vxHas(wish.t, ['mosque', 'moskee']) >= 0;
  const looks = isMosque ? 'closed' : vary('telescope', 'closed', 'stars');
  const [cx, cy] = [X / 2, Y / 2];
  const colour = vxC(wish, 0, vary('#f4ead6', '#f4f4f2', '#c98d7a'));
  const wall = pi(colour, vxM(wish, 'matte'));
  const shell = pi(wish.roof ?? vxC(wish, 1, vary('#7fa6c9', '#c9ced6', '#3f8f7a')), 'metal');
  const r = X * 0.42;
  const drum = Math.round(X * 0.42);
  box(0, 0, 0, X, Y, 1, pi(GRASS));
  cyl(cx, cy, 0, 2, X * 0.48, pi('#d9cdb4', 'stone'));
  cyl(cx, cy, 2, drum, r, wall);
  // The half-step offset puts windows at 22.5 degrees, 67.5 degrees and so on, so none lands on 90
  // degrees, the middle of the side towards Y.
  for (let index = 0; index < 8; index++) {
    const angle = (index + 0.5) * (Math.PI / 4);
    const [x, y] = [cx + Math.cos(angle) * (r - 0.6), cy + Math.sin(angle) * (r - 0.6)];
    box(x - 1, y - 1, 4, x + 1, y + 1, drum - 1, pi(wish.parts.windows ?? '#8fd0ff', 'glass'));
  }
  sph(cx, cy, drum, r, shell);
  // The ball is centred on the drum's top layer, so its lower half reaches into the drum. This
  // core puts the wall back there, and stays 2 cells in to spare the windows.
  cyl(cx, cy, 2, drum, r - 2, wall);
  cyl(cx, cy, drum - 1, drum + 1, r + 0.6, pi(lighter(colour, 0.4)));
  if (looks !== 'closed') {
    // With r = 10, a turn of 0.08 moves about 0.8 cells, less than the 2-cell box, so the slit has
    // no gaps.
    for (let turn = 0.2; turn < 1.5; turn += 0.08) {
      const [out, up] = [Math.cos(turn) * (r - 0.5), Math.sin(turn) * (r - 0.5)];
      box(cx - 1, cy + out - 1, drum + up - 1, cx + 1, cy + out + 1, drum + up + 1, pi('#1d2a44'));
    }
    rod(
      [cx, cy + r * 0.4, drum + r * 0.45],
      [cx, cy + r * 1.05, drum + r * 1.05],
      1.2,
      pi('#f4f4f2', 'metal'),
      1.6,
    );
  }
  if (looks === 'stars')
    for (let index = 0; index < 12; index++)
      kit.hang(index * 2.4, drum + 2 + (index % 4), 1, pi('#ffe08a', 'neon'));
  if (isMosque) {
    const [gold, high] = [pi(GOLD, 'gold'), drum + r * vary(0.9, 1.2, 0.6)];
    box(cx - 0.5, cy - 0.5, drum + r, cx + 0.5, cy + 0.5, drum + r + 3, gold);
    for (const [x, y] of [
      [2, Y - 2],
      [X - 2, 2],
    ] as const) {
      cyl(x, y, 1, high, 1.5, wall);
      cyl(x, y, high - 4, high - 3, 2, shell);
      cone(x, y, high, 4, 1.5, shell);
      box(x - 0.5, y - 0.5, high + 4, x + 0.5, y + 0.5, high + 6, gold);
    }
  }
  stud(cx - 1, 2, cx + 1, 6, pi(wish.parts.door ?? '#6b4426', 'wood'));
  both((x) => bush(kit, x(1.5), Y - 1.5, 1, 1.5));
};
