/*
 * Builds a barn with a pitched roof and a gate, plus a silo, hay bales or a field. The plan keeps
 * a strip free beside the barn for the silo and one in front for the bales. The roof reports the
 * height of its ridge, which the silo then matches.
 */
import { vxC, vxM } from '../description.ts';
import type { Builder } from '../entry.ts';
import { darker, GRASS } from '../tones.ts';
import { bush } from './grounds.ts';
import { block, type Plan, pitchedRoof } from './parts.ts';

export const barn: Builder = (kit, wish) => {
  const { pi, box, cyl, sph, X, Y, vary } = kit;
  const farm = vary('silo', 'hay', 'field');
  const colour = vxC(wish, 0, vary('#c0392b', '#8b5a2b', '#4f7a8f'));
  const [wall, board] = [pi(colour, vxM(wish, 'wood')), pi(vxC(wish, 1, '#fbfaf6'))];
  const roof = pi(wish.roof ?? '#4a4f5a', 'metal');
  // With X 20 the barn ends at 16, and the silo, with radius 2 around 18, fits exactly between
  // wall and edge.
  const plan: Plan = [2, 2, X - 4, Math.round(Y * 0.72)];
  const [x0, , x1, y1] = plan;
  const middle = Math.floor((x0 + x1) / 2);
  const high = Math.round(X * 0.5);
  box(0, 0, 0, X, Y, 1, pi(farm === 'field' ? '#d9b45a' : GRASS));
  block(kit, plan, 1, high, wall);
  for (const x of [x0, x1 - 1]) for (const y of [plan[1], y1 - 1]) box(x, y, 1, x + 1, y + 1, high, board);
  const ridge = pitchedRoof(kit, plan, high, roof, wall);
  const gate = pi(wish.parts.door ?? darker(colour, 0.3), 'wood');
  // The board is one cell larger than the gate at both sides and the top, which leaves a frame
  // around it.
  box(middle - 4, y1 - 1, 1, middle + 4, y1 + 0.4, high - 1, board);
  box(middle - 3, y1 - 1, 1, middle + 3, y1 + 0.4, high - 2, gate);
  box(middle - 3, y1, Math.round(high / 2) - 1, middle + 3, y1 + 0.6, Math.round(high / 2), board);
  box(x1 - 1, 5, 4, x1, 8, 7, pi(wish.parts.windows ?? '#8fd0ff', 'glass'));
  if (farm === 'silo') {
    cyl(X - 2, 4, 1, ridge, 2, pi('#c9ced6', 'metal'));
    sph(X - 2, 4, ridge, 2, roof);
  }
  // The bales also lie beside a silo. The third rests across the other two.
  if (farm !== 'field')
    for (const [x, z] of [
      [1, 1],
      [4, 1],
      [2.5, 3],
    ] as const)
      box(x, Y - 3, z, x + 3, Y - 1, z + 2, pi('#e8c04a'));
  bush(kit, X - 1.6, Y - 1.6, 1, 1.4);
};
