/*
 * Builds a windmill: a round body that tapers towards its cap, a gallery around it and four sails
 * in front. Height and width come from the size of the model, and the hub and the length of the
 * arms are derived from them. Bushes and a row of coloured dots along the front come last.
 */
import { vxC } from '../description.ts';
import type { Builder } from '../entry.ts';
import { darker, GRASS } from '../tones.ts';
import { bush } from './grounds.ts';

export const windmill: Builder = (kit, wish) => {
  const { pi, X, Y, Z, box, cyl, cone, rod, both, stud, vary } = kit;
  const turn = vary(0, Math.PI / 4, 0.42);
  const [cx, cy] = [X / 2, Y / 2 - 1];
  const colour = vxC(wish, 0, vary('#c27a4a', '#f4ead6', '#4f7a5a'));
  const body = pi(colour, wish.mat ?? 'matte');
  const [cap, sail, spar] = [
    pi(wish.roof ?? '#4a3423', 'wood'),
    pi(wish.parts.sails ?? vxC(wish, 1, '#fbfaf6')),
    pi('#6b4426', 'wood'),
  ];
  const frame = wish.parts.sails ? pi(darker(wish.parts.sails, 0.4), 'wood') : spar;
  const high = Math.round(Math.min(Z * 0.5, X * 1.25));
  const wide = Math.min(X, high * 1.1);

  box(0, 0, 0, X, Y, 1, pi(GRASS));
  for (let z = 1; z < high; z++)
    cyl(cx, cy, z, z + 1, wide * (0.34 - 0.13 * (z / high)), z < 4 ? pi('#b9ad98', 'stone') : body);
  const deck = Math.round(high * 0.38);
  cyl(cx, cy, deck, deck + 1, wide * 0.4, spar);
  cyl(cx, cy, deck + 1, deck + 2, wide * 0.4, pi('#fbfaf6'), true);
  stud(cx - 1, 1, cx + 1, 5, pi(wish.parts.door ?? '#3b2a1e', 'wood'));
  for (const z of [deck + 4, deck + 9])
    if (z < high - 3) stud(cx - 1, z, cx + 1, z + 2, pi(wish.parts.windows ?? '#ffcf6b', 'neon'));
  cone(cx, cy, high, wide * 0.3, wide * 0.25, cap, 1);
  const hub = [cx, cy + wide * 0.3, high + 1] as const;
  rod([cx, cy, hub[2]], hub, 1, spar);
  // `hub[2] - 3` keeps the tip of an arm that points straight down at z 3 or higher, above the
  // grass.
  const length = Math.min(wide * 0.62, hub[2] - 3, X * 0.6);
  for (let arm = 0; arm < 4; arm++) {
    const angle = turn + (arm * Math.PI) / 2;
    const [dx, dz] = [Math.cos(angle), Math.sin(angle)];
    kit.solid((x, y, z) => {
      // `out` is the distance along the arm and `aside` the one across it. Both turn with the arm,
      // so the sail is on the same side of all four.
      const out = (x - hub[0]) * dx + (z - hub[2]) * dz;
      const aside = (z - hub[2]) * dx - (x - hub[0]) * dz;
      if (out < 0 || out > length || y < hub[1] || y > hub[1] + 1.5) return false;
      if (Math.abs(aside) < 0.75) return frame;
      return out > 3 && aside > 0 && aside < 3.2 && sail;
    });
  }
  both((x) => bush(kit, x(1.5), Y - 1.5, 1, 1.5));
  // `x` has to stay even, as half of it picks the colour: 2 gives index 1, 4 gives 2 and 6 gives
  // 0.
  for (let x = 2; x < X - 2; x += 2)
    if (Math.abs(x - cx) > 2)
      kit.set(x, Y - 1, 1, pi(['#e84142', '#ffd23f', '#ff5fa2'][(x / 2) % 3] as string));
};
