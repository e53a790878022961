/*
 * Builds a tower of glass stages that get narrower towards the top, on a paved plot. Colours and
 * height come from the wish first, and `STEPS` then divides the height into stages. The loop
 * leaves the outline of the highest stage in `plan`, which a mast beside a helipad needs later.
 */
import { vxC } from '../description.ts';
import type { Builder } from '../entry.ts';
import { darker, PAVING, WARM } from '../tones.ts';
import { bush } from './grounds.ts';
import { block, glassWalls, inset, type Plan } from './parts.ts';

export const tower: Builder = (kit, wish) => {
  const { pi, X, Y, Z, box, cyl, both, vary } = kit;
  const shape = vary('steps', 'slim', 'terraces');
  const glass = wish.parts.windows ?? wish.cols[0];
  const pane = pi(glass ?? '#5aa9ff', wish.mat === 'gold' ? 'gold' : 'glass');
  const room = pi(glass ? darker(glass, 0.25) : '#2f7fe0');
  // If the wish gives the windows a colour of their own, the tower's colour is for its frame.
  const own = vary('#3c6fb0', '#f1ece2', '#39414f');
  // Without a separate colour for the windows, the first colour goes to the glass. The frame then
  // takes the second, or else a darker shade of the glass.
  const frame = pi(
    wish.parts.windows ? vxC(wish, 0, own) : vxC(wish, 1, glass ? darker(glass, 0.3) : own),
    'metal',
  );
  const roof = wish.roof ? pi(wish.roof, 'metal') : frame;
  const neon = pi(wish.parts.lights ?? wish.acc ?? vxC(wish, 2, '#ff4d6d'), 'neon');
  const most = Z - (wish.heli || wish.antenna ? 7 : 6);
  const share = wish.small ? 0.5 : wish.big ? 1 : 0.85;
  // `floors` is 0 if the wish gives no number, and then `share` decides: a `most` of 54 gives 46.
  // Ten floors give 35.
  const high = Math.max(12, wish.floors ? Math.min(most, 5 + 3 * wish.floors) : Math.round(most * share));
  const [middle, back] = [X / 2, Y / 2];

  box(0, 0, 0, X, Y, 1, pi(PAVING, 'stone'));
  const steps = STEPS[shape];
  let plan: Plan = inset([0, 0, X, Y], 2);
  block(kit, inset(plan, -1), 1, 4, frame);
  const front = Y - 1;
  for (const [index, [until, narrower]] of steps.entries()) {
    // Both ends are rounded to whole storeys of 3 in the same way, so that stages meet without a
    // gap. With a `high` of 46, those of "steps" end at 28, 37 and 46.
    const from = index ? 4 + 3 * Math.round(((high - 4) * (steps[index - 1]?.[0] as number)) / 3) : 4;
    const to = 4 + 3 * Math.round(((high - 4) * until) / 3);
    plan = inset([2, 2, X - 2, Y - 2], Math.round(narrower * X));
    glassWalls(kit, plan, from, to, { pane, frame, posts: 3, room });
    block(kit, inset(plan, -0.4), to, to + 1, roof);
    if (wish.crypto || wish.lights || wish.parts.lights)
      kit.shell(plan[0], plan[1], to - 1, plan[2], plan[3], to, neon);
    if (shape === 'terraces' && index < steps.length - 1)
      for (const at of [plan[0] + 1.5, plan[2] - 1.5]) bush(kit, at, plan[3] - 1.5, to + 1, 1.3);
  }
  const top = 5 + 3 * Math.round((high - 4) / 3);
  box(middle - 3, front - 1, 1, middle + 3, front, 4, pi(wish.parts.door ?? WARM, 'neon'));
  box(middle - 4, front - 1, 4, middle + 4, Y, 5, frame);
  both((x) => bush(kit, x(1.4), Y - 1.2, 1, 1.2));
  if (wish.heli) {
    const r = Math.min(6, X * 0.34);
    cyl(middle, back, top, top + 1, r, pi('#39414f'));
    cyl(middle, back, top, top + 1, r - 0.6, pi('#ffd23f'), true);
    box(middle - 2, back - 2, top, middle - 1, back + 2, top + 1, pi('#ffffff'));
    box(middle + 1, back - 2, top, middle + 2, back + 2, top + 1, pi('#ffffff'));
    box(middle - 2, back - 0.5, top, middle + 2, back + 0.5, top + 1, pi('#ffffff'));
  }
  // Without a helipad there is always a mast. With one, the wish has to ask for it, and it moves
  // to a corner of the roof.
  if (wish.heli && !wish.antenna) return;
  const [x, y] = wish.heli ? [plan[0] + 1, plan[1] + 1] : [middle, back];
  box(x - 1, y - 1, top, x + 1, y + 1, Math.min(Z - 2, top + 2), frame);
  box(x - 0.5, y - 0.5, top, x + 0.5, y + 0.5, Math.min(Z - 1, top + 6), pi('#c9ced6', 'metal'));
  // The limits keep a layer for the lamp: with a Z of 40 and a `top` of 35, the pole ends at 39
  // and the lamp at 40.
  box(
    x - 0.5,
    y - 0.5,
    Math.min(Z - 1, top + 6),
    x + 0.5,
    y + 0.5,
    Math.min(Z, top + 7),
    pi('#ff2a2a', 'neon'),
  );
};

/** How much narrower a tower is, up to each fraction of its height. */
const STEPS = {
  steps: [
    [0.55, 0],
    [0.82, 0.09],
    [1, 0.18],
  ],
  slim: [
    [0.14, 0],
    [1, 0.12],
  ],
  terraces: [
    [0.34, 0],
    [0.6, 0.06],
    [0.82, 0.12],
    [1, 0.19],
  ],
} as const;
