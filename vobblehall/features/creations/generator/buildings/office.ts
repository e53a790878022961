/*
 * Raises a glass tower on a paved plot, closes it with a slab and parapet, and finishes it with a
 * garden, a sign or solar panels. The floor count sets the top, which everything on the roof is
 * measured from. The entrance is added after the glass walls because it replaces part of them.
 */
import { vxC, vxM } from '../description.ts';
import type { Builder } from '../entry.ts';
import { PAVING, WARM } from '../tones.ts';
import { bush, smallTree } from './grounds.ts';
import { block, glassWalls, glazing, inset, type Plan, parapet } from './parts.ts';

export const office: Builder = (kit, wish) => {
  const { pi, X, Y, Z, box, both, vary } = kit;
  const crown = vary('garden', 'sign', 'solar');
  const colour = vxC(wish, 0, vary('#f1ece2', '#4a4f5a', '#b5674a'));
  // A wish for glass turns the frame to metal, so posts and floors still stand out from the panes.
  const frame = pi(colour, wish.mat === 'glass' ? 'metal' : vxM(wish, 'matte'));
  const pane = pi(vxC(wish, 1, '#6fb6ff'), 'glass');
  const most = Math.floor((Z - 8) / 3);
  // With Z = 40, ten floors fit and eight are built by default. The factor 3 here must match the
  // storey height that the glass walls use, or the top floor would be cut off.
  const floors = Math.max(3, Math.min(wish.floors || Math.min(8, most), most));
  const plan: Plan = [2, 2, X - 2, Y - 3];
  const [x0, y0, x1, y1] = plan;
  box(0, 0, 0, X, Y, 1, pi(PAVING, 'stone'));
  glassWalls(kit, plan, 1, 1 + floors * 3, { pane, frame, posts: 4, ...glazing(kit, wish) });
  const top = 1 + floors * 3;
  // Closes the hollow layer between the panes and the core, and sticks out slightly as a ledge.
  block(kit, inset(plan, -0.4), top, top + 1, frame);
  parapet(kit, plan, top + 1, frame);
  const middle = Math.round(X / 2);
  if (crown === 'garden') {
    block(kit, inset(plan, 1), top + 1, top + 1.6, pi('#6cc551'));
    smallTree(kit, x0 + 3, y0 + 3, top + 1, 6);
    bush(kit, x1 - 3, y1 - 3, top + 1, 1.6, '#3dbb5c');
  } else if (crown === 'solar')
    for (let x = x0 + 2; x + 3 < x1; x += 4)
      box(x, y0 + 2, top + 1, x + 3, y1 - 2, top + 2, pi('#27457a', 'metal'));
  else {
    // The dark board stands just behind the parapet, and the neon in front of it starts one layer
    // above the parapet.
    box(middle - 4, y1 - 2, top + 1, middle + 4, y1 - 1, top + 5, pi('#2a2d35'));
    box(
      middle - 3,
      y1 - 1,
      top + 2,
      middle + 3,
      y1 - 0.4,
      top + 4,
      pi(wish.parts.sign ?? vxC(wish, 2, '#4dfcff'), 'neon'),
    );
  }
  box(middle - 3, y1 - 1, 1, middle + 3, y1 + 1, 5, pi(wish.parts.door ?? WARM, 'neon'));
  box(middle - 4, y1 - 1, 5, middle + 4, y1 + 3, 6, frame);
  both((x) => {
    box(x(1), Y - 2, 1, x(3), Y - 0.6, 2, pi('#8b919b', 'stone'));
    bush(kit, x(2), Y - 1.3, 1.4, 1.2);
  });
};
