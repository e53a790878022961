/*
 * Piles up square steps in two alternating tones, caps them, and runs a staircase up the front to
 * a gate. The number of steps gives the summit, and the cap is measured down from it. Gate and cap
 * are drawn last over what they replace. Torches stand beside the gate, or else two palms, which
 * the oasis choice joins with water.
 */
import { metal, vxC, vxM } from '../description.ts';
import type { Builder } from '../entry.ts';
import { darker, GOLD, lighter } from '../tones.ts';

export const pyramid: Builder = (kit, wish) => {
  const { pi, X, Y, box, both, cyl, vary } = kit;
  const desert = vary('palms', 'oasis', 'torches');
  const colour = vxC(wish, 0, '#e3c78f');
  const material = vxM(wish, 'stone');
  const [light, dark] = [pi(colour, material), pi(darker(colour, 0.09), material)];
  const isGolden = wish.crypto || wish.mat === 'gold';
  const tip = vxC(wish, 1, GOLD);
  const top = pi(tip, metal(wish, tip));
  const middle = X / 2;
  box(0, 0, 0, X, Y, 1, pi('#ecd9a0'));
  // Each step is 2 layers high and one cell further in. With X = 20 there are 9 steps and the
  // summit is 19. The count ignores Y, so a plot much shorter than it is wide would make the sides
  // cross.
  const steps = Math.floor((X - 2) / 2);
  for (let step = 0; step < steps; step++)
    box(step + 1, step + 1, 1 + step * 2, X - 1 - step, Y - 1 - step, 3 + step * 2, step % 2 ? dark : light);
  const summit = 1 + steps * 2;
  // Covers the top two steps, which are 4 and 2 cells wide when X is even.
  box(middle - 2, Y / 2 - 2, summit - 4, middle + 2, Y / 2 + 2, summit - 2, top);
  box(middle - 1, Y / 2 - 1, summit - 2, middle + 1, Y / 2 + 1, summit + (isGolden ? 1 : 0), top);
  const stairs = pi(lighter(colour, 0.3), 'stone');
  // Splits each 2-layer step into two stairs of one layer, the lower one sticking out a cell
  // further. It stops two steps early, below the cap.
  for (let step = 0; step < steps - 2; step++) {
    box(middle - 1, Y - 2 - step, 1 + step * 2, middle + 1, Y - step, 2 + step * 2, stairs);
    box(middle - 1, Y - 2 - step, 2 + step * 2, middle + 1, Y - 1 - step, 3 + step * 2, stairs);
  }
  box(middle - 2, Y - 4, 1, middle + 2, Y - 0.4, 6, light);
  box(middle - 1, Y - 1, 1, middle + 1, Y, 5, pi(wish.parts.door ?? '#2a2116'));
  if (desert === 'torches')
    both((x) => {
      box(x(middle - 3), Y - 1, 1, x(middle - 4), Y, 4, pi('#8b5a2b', 'wood'));
      box(x(middle - 3), Y - 1, 4, x(middle - 4), Y, 6, pi('#ff9a20', 'neon'));
    });
  else
    for (const [x, y] of [
      [1.5, Y - 1.5],
      [X - 1.5, Y - 1.5],
    ] as const) {
      cyl(x, y, 1, 6, 0.5, pi('#8b5a2b', 'wood'));
      kit.sph(x, y, 6.5, 1.5, pi('#2f9e4f'), 1.5, 1);
    }
  if (desert === 'oasis') box(X - 5, Y - 1, 0, X - 2, Y, 1, pi('#39a9f0'));
};
