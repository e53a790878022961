/*
 * Builds an upright key on a plinth, with a round, square or diamond head and a gem in its centre.
 * The plinth and gem share the second colour, while shaft, bits, collar and head share the metal.
 */
import { metal, vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { GOLD } from '../../tones.ts';
import { plinth } from '../plinth.ts';

export const key: Builder = (kit, wish) => {
  const { pi, solid, box, sph, vary } = kit;
  const colour = vxC(wish, 0, vary(GOLD, '#c9ced6', '#c98d55'));
  const bow = vary('round', 'square', 'diamond');
  const body = pi(colour, metal(wish, colour));
  const second = wish.parts.base ?? vxC(wish, 1, '#8f1d22');
  plinth(kit, second, 5);
  box(9, 9, 3, 11, 11, 16, body);
  box(11, 9, 3, 15, 11, 5, body);
  box(11, 9, 6.4, 14, 11, 8.4, body);
  box(8, 8, 13, 12, 12, 14.4, body);
  solid((x, y, z) => {
    if (Math.abs(y - 10) > 1.4) return false;
    const [dx, dz] = [Math.abs(x - 10), z - 20];
    // Each entry measures how far a point lies from that outline, negative inside it. Keeping
    // values within 1 of zero leaves a hollow frame: for round, between 2.8 and 4.8 from the
    // centre.
    const away = {
      round: Math.hypot(dx, dz) - 3.8,
      square: Math.max(dx, Math.abs(dz)) - 3.6,
      diamond: (dx + Math.abs(dz)) * 0.8 - 3.8,
    }[bow];
    return Math.abs(away) < 1 && body;
  });
  sph(10, 10, 20, 1.6, pi(second));
};
