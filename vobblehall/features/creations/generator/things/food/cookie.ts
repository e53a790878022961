/*
 * Stands a round cookie upright in a pale foot, may take a bite out of its upper edge, and spreads
 * chips over it in a spiral.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { GOLDEN_ANGLE, lighter } from '../../tones.ts';

export const cookie: Builder = (kit, wish) => {
  const { pi, box, solid, stud, vary } = kit;
  const eaten = vary(0, 4, 6);
  const colour = vxC(wish, 0, '#d9a060');
  const [dough, baked] = [pi(colour), pi(lighter(colour, 0.25))];
  const chips = pi(wish.parts.frosting ?? vxC(wish, 1, '#5b3320'));
  box(5, 6, 0, 15, 14, 2, pi('#f4f4f2'));
  solid((x, y, z) => {
    const far = Math.hypot(x - 10, z - 11);
    // With eaten at 0 no distance is smaller, so the cookie stays whole.
    const isBitten = Math.hypot(x - 18, z - 19) < eaten;
    return Math.abs(y - 10) < 2.1 && far < 9 && !isBitten && (far > 7.8 ? dough : baked);
  });
  for (let chip = 0; chip < 9; chip++) {
    // The square root spreads the chips evenly: chip 0 sits in the centre and chip 8 lies 6.5 out,
    // within the paler middle.
    const [out, angle] = [2.3 * Math.sqrt(chip), chip * GOLDEN_ANGLE + 0.5];
    const [x, z] = [10 + Math.cos(angle) * out, 11 + Math.sin(angle) * out];
    stud(x - 1, z - 1, x + 1, z + 1, chips);
  }
};
