/*
 * Builds a villa of storeys that are 6 layers high, at the back of the plot, with a pool or two
 * trees in front. Each storey gets its own `plan`, and the slab on top of it carries the balcony
 * of the next. What stands on the roof is placed from `top`, after the storeys.
 */
import { vxC, vxM } from '../description.ts';
import type { Builder } from '../entry.ts';
import { GRASS } from '../tones.ts';
import { vxHas } from '../words.ts';
import { bush, pool, roofGarden, smallTree } from './grounds.ts';
import { block, glazing, type Plan, windows } from './parts.ts';

/** White boxes with large windows, side by side, with water in front. */
export const villa: Builder = (kit, wish) => {
  const { pi, box, X, Y, Z, vary } = kit;
  const side = vary('left', 'right', 'tower');
  const colour = vxC(wish, 0, '#f7f5ef');
  const [wall, roof] = [pi(colour, vxM(wish)), pi(wish.roof ?? vxC(wish, 1, '#3b414d'))];
  const [wood, deck] = [pi('#b9793f', 'wood'), pi('#e6dcc6', 'stone')];
  // The height of the model limits even a number of floors in the wish: a Z of 24 allows three.
  // One storey is always built.
  const storeys = Math.max(
    1,
    Math.min(
      wish.floors || (vxHas(wish.t, ['bungalow']) >= 0 ? 1 : wish.big ? 3 : 2),
      Math.floor((Z - 6) / 6),
    ),
  );
  // A wish "without a pool" arrives here as one "with a garden", because `splitExclusions`
  // rewrites it.
  const hasPool = wish.pool || !wish.garden;
  const y1 = Math.round(Y * 0.6);
  const glass = {
    every: 4,
    wide: 3,
    room: pi('#3a6ea5'),
    ...glazing(kit, wish),
  };

  box(0, 0, 0, X, Y, 1, pi(GRASS));
  box(1, 1, 0, X - 1, y1 + 1, 1, deck);
  for (let storey = 0; storey < storeys; storey++) {
    const z = 1 + storey * 6;
    const shift = storey ? (side === 'left' ? -1 : 1) * (storey % 2) : 0;
    const shrink = storey > 1 ? 3 : 0;
    // With an X of 24 and a `y1` of 18, the ground floor is [2, 2, 22, 18]. For "left", the second
    // storey is [1, 2, 19, 17] and the third [5, 2, 20, 17].
    const plan: Plan = [2 + shift + shrink, 2, X - 2 + shift - (storey ? 2 : 0), y1 - (storey ? 1 : 0)];
    const [x0, y0, x1, yEnd] = plan;
    block(kit, plan, z, z + 6, wall);
    windows(kit, plan, z + 1, z + 5, glass);
    if (!storey) {
      box(x0, yEnd - 1, z, x0 + 3, yEnd, z + 5, pi(wish.parts.door ?? '#b9793f', 'wood'));
      box(x1 - 1, yEnd - 4, z, x1, yEnd, z + 5, wood);
    }
    box(x0 - 1, y0 - 1, z + 5, x1 + 1, yEnd + 2, z + 6, storey === storeys - 1 ? roof : wall);
    if (storey) {
      box(x0 - 1, yEnd + 1, z, x1 + 1, yEnd + 2, z + 1, pi('#cfe3f2', 'metal'));
      box(x0, y0, z + 6, x1, yEnd, z + 6, roof);
    }
  }
  const top = 1 + storeys * 6;
  if (wish.roofgarden) roofGarden(kit, [3, 3, X - 4, y1 - 1], top, roof);
  else {
    box(4, 4, top, 8, 7, top + 1, pi('#27457a', 'metal'));
    if (X > 14) box(9, 4, top, 12, 7, top + 1, pi('#27457a', 'metal'));
  }
  if (side === 'tower') box(X - 4, 2, 1, X - 2, 5, top + 2, wood);
  if (wish.parts.chimney) box(X - 6, 3, top, X - 4, 5, top + 4, pi(wish.parts.chimney, 'stone'));
  if (hasPool) pool(kit, [1, y1 + 2, X - 1, Y]);
  else for (const x of [2, X - 3]) smallTree(kit, x, Y - 3, 1, 6);
  bush(kit, X - 1.5, y1 + 0.5, 1, 1.4);
  smallTree(kit, 1.5, 1.5, 1, 9, '#3dbb5c');
};
