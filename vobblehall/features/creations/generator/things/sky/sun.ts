/*
 * Draws a sun on a pole, with rays around a flattened disc and a smiling face. The mood picks
 * sunglasses or clouds, and without clouds a flat green base takes their place.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { BLACK } from '../../tones.ts';
import { mentions } from '../../words.ts';

export const sun: Builder = (kit, wish) => {
  const { pi, sph, rod, solid, both, stud, front, box, vary } = kit;
  const mood = vary('smiles', 'sunglasses', 'clouds');
  const [disc, ray] = [pi(vxC(wish, 0, '#ffd23f')), pi(vxC(wish, 1, '#ff9a1f'))];
  solid((x, y, z) => {
    const [dx, dz] = [x - 10, z - 14];
    const far = Math.hypot(dx, dz);
    // One turn spans 12 units, and each 1.5 makes a ray, so there are eight. The result is 0 in
    // the middle of a ray, where it reaches 10, and 1 between rays, where it stops at 6.6.
    const turn = Math.abs((((Math.atan2(dz, dx) / Math.PI) * 6 + 12) % 1.5) - 0.75) / 0.75;
    return Math.abs(y - 10) < 1.4 && far > 5 && far < 10 - turn * 3.4 && ray;
  });
  sph(10, 10, 14, 6.4, disc, 3.6, 6.4);
  rod([10, 10, 1], [10, 10, 6], 0.8, pi('#c9ced6'));
  if (mood === 'clouds') both((x) => sph(x(6), 12, 3, 4, pi('#fbfdff'), 3.4, 3));
  else box(6, 6, 0, 14, 14, 1.4, pi('#8fd46a'));
  // Asking for sunglasses in the wish works with the other moods too.
  if (mood === 'sunglasses' || mentions(wish.t, 'sunglasses')) {
    stud(5.4, 15, 14.6, 16, pi(BLACK));
    both((x) => stud(x(5.6), 13, x(9), 16, pi(BLACK)));
  } else both((x) => stud(x(7), 14, x(8.4), 17, pi(BLACK)));
  front(8, 10.6, 12, 11.6, pi('#c0502a'));
  // The corners sit one unit above the mouth and turn it into a smile.
  both((x) => front(x(7), 11.6, x(8), 12.6, pi('#c0502a')));
};
