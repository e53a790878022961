/*
 * Builds a factory hall from the ground up: walls and windows, a saw-tooth roof, two chimneys, a
 * striped door, and goods in front. Later shapes replace earlier ones, so the chimneys must follow
 * the roof they pass through. The choice of goods adds smoke or swaps the crates for a truck; a
 * smoking factory keeps its crates.
 */
import { vxC, vxM } from '../description.ts';
import type { Builder } from '../entry.ts';
import { darker } from '../tones.ts';
import { block, glazing, type Plan, windows } from './parts.ts';

export const factory: Builder = (kit, wish) => {
  const { pi, X, Y, box, cyl, sph, vary } = kit;
  const goods = vary('crates', 'smoke', 'truck');
  const colour = vxC(wish, 0, vary('#b5573b', '#8fa3b5', '#d9a066'));
  const [wall, roof] = [pi(colour, vxM(wish, 'stone')), pi(wish.roof ?? vxC(wish, 1, '#6b7684'), 'metal')];
  const plan: Plan = [1, 1, X - 1, Y - 4];
  const [x0, y0, x1, y1] = plan;
  // The minimum of 6 keeps the windows, which start at h - 4, above the darker base in layer 1.
  // With X = 20, h is 10 and the windows fill layers 6 to 8.
  const h = Math.max(6, Math.round(X * 0.5));
  box(0, 0, 0, X, Y, 1, pi('#b9b4aa', 'stone'));
  block(kit, plan, 1, h, wall);
  windows(kit, plan, h - 4, h - 1, { every: 4, wide: 3, ...glazing(kit, wish) });
  block(kit, plan, 1, 2, pi(darker(colour, 0.3), 'stone'));
  // Each tooth is 4 cells wide and loses a cell on the left per layer, which makes the slope. A
  // tooth that would pass x1 is left out, so X = 20 gives teeth at 1, 5, 9 and 13, and a flat
  // strip from 17.
  for (let x = x0; x + 4 <= x1; x += 4)
    for (let up = 0; up < 4; up++) {
      box(x + up, y0, h + up, x + 4, y1, h + up + 1, roof);
      // Glass replaces the steep side, except in the fourth layer, where the tooth is one cell
      // wide and stays roof.
      if (up < 3) box(x + 3, y0 + 1, h + up, x + 4, y1 - 1, h + up + 1, pi('#bfe6ff', 'glass'));
    }
  const top = h + Math.round(X * 0.6);
  for (const [index, x] of [x0 + 2, x0 + 6].entries()) {
    const high = top - index * 3;
    cyl(x, y0 + 2, h, high, 1.5, pi(wish.parts.chimney ?? '#8f3a2b', 'stone'));
    cyl(x, y0 + 2, high - 3, high - 1, 1.5, pi('#f4f4f2'));
    cyl(x, y0 + 2, high, high + 1, 1.5, pi('#3b3f48'));
    if (goods === 'smoke')
      for (let puff = 0; puff < 3; puff++)
        sph(x + puff, y0 + 2, high + 2 + puff * 2, 1 + puff * 0.5, pi('#eef1f4'));
  }
  const middle = Math.round(X / 2);
  box(middle - 3, y1 - 1, 1, middle + 3, y1, 5, pi(wish.parts.door ?? '#4a4f5a', 'metal'));
  for (const z of [2, 4]) box(middle - 3, y1 - 1, z, middle + 3, y1 + 0.3, z + 0.5, pi('#ffd23f'));
  const wood = pi('#c98d55', 'wood');
  if (goods === 'truck') {
    box(X - 7, Y - 3, 1, X - 2, Y - 1, 4, pi('#f4f4f2'));
    box(X - 2, Y - 3, 1, X - 0.5, Y - 1, 3, pi('#e84142'));
  } else
    for (const [x, size] of [
      [X - 4, 3],
      [X - 7, 2],
      [1, 2],
    ] as const)
      box(x, Y - 3, 1, x + size, Y - 3 + size, 1 + size, wood);
};
