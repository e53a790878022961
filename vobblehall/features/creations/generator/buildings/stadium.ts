/*
 * Builds a stadium on a stone base. The function passed to `solid` picks the material of a point
 * in the oval bowl from its height and its distance to the centre, so the order of its tests
 * decides what wins. Lamp masts near the corners come last.
 */
import { vxC, vxM } from '../description.ts';
import type { Builder } from '../entry.ts';

export const stadium: Builder = (kit, wish) => {
  const { pi, X, Y, box, solid, vary } = kit;
  const game = vary('football', 'track', 'lights');
  const colour = vxC(wish, 0, '#d9dee6');
  const [frame, seats, other] = [
    pi(colour, vxM(wish, 'metal')),
    pi(wish.parts.seat ?? vxC(wish, 1, vary('#e84142', '#3a6df0', '#ff8a3d'))),
    pi('#f4f4f2'),
  ];
  const [grass, mown, white, track] = [pi('#3dbb5c'), pi('#2fa84f'), pi('#ffffff'), pi('#d9774a')];
  const [cx, cy] = [X / 2, Y / 2];
  const high = Math.max(4, Math.round(X * 0.28));
  box(0, 0, 0, X, Y, 1, pi('#c9c2b2', 'stone'));
  solid((x, y, z) => {
    const far = Math.hypot((x - cx) / (X / 2 - 0.2), (y - cy) / (Y / 2 - 0.2));
    if (z < 1 || z > high + 1 || far > 1) return false;
    // The stands start farther out as they rise: with a `high` of 9, `inner` is 0.58 at z 1 and
    // 0.88 at z 10.
    const inner = 0.58 + 0.3 * ((z - 1) / high);
    // The field has to come before the test against `inner`, which would leave it empty.
    if (z < 2 && far < 0.6) {
      const isLine = Math.abs(x - cx) < 0.6 || (Math.abs(far - 0.5) < 0.05 && game === 'football');
      if (game === 'track' && far > 0.45) return track;
      return isLine ? white : Math.floor(x / 2) % 2 ? grass : mown;
    }
    if (far < inner) return false;
    if (z > high) return frame;
    if (far > 0.9) return Math.floor(z) % 3 === 1 ? pi('#8fd0ff', 'glass') : frame;
    return Math.floor(z) % 3 ? seats : other;
  });
  for (const x of [1, X - 2])
    for (const y of [1, Y - 2]) {
      // The mast in front is lower, so that it doesn't hide the field.
      const top = x > 1 && y > 1 ? high - 1 : high + 5;
      box(x, y, 1, x + 1, y + 1, top, pi('#8b919b', 'metal'));
      box(x - 0.5, y, top, x + 1.5, y + 1, top + 2, pi(wish.parts.lights ?? '#f2dfa0', 'neon'));
    }
};
