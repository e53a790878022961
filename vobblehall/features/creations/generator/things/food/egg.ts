/*
 * Stands an egg in a cup, plain, painted with bands, or broken open around a chick. Easter words
 * in the wish override the varied look.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { BLACK, lighter } from '../../tones.ts';
import { vxHas } from '../../words.ts';

export const egg: Builder = (kit, wish) => {
  const { pi, solid, cone, cyl, sph, both, stud, vary } = kit;
  const own = vary('cup', 'painted', 'hatched');
  const look = vxHas(wish.t, ['easter', 'paas', 'paasei']) >= 0 ? 'painted' : own;
  const colour = vxC(wish, 0, look === 'painted' ? vary('#ff8fc4', '#7cc4ff', '#b48cff') : '#f7dcbc');
  const [shell, other] = [pi(colour), pi(vxC(wish, 1, look === 'painted' ? '#ffe066' : '#3a9ad0'))];
  const light = pi(lighter(colour, 0.7));
  cone(10, 10, 0, 4, 5, other, 2);
  cone(10, 10, 4, 5, 2.4, other, 7.2);
  solid((x, y, z) => {
    // Two different half heights give the egg its shape: 12 above z 13 and 8 below, so the upper
    // half is the longer one.
    const up = (z - 13) / (z > 13 ? 12 : 8);
    const far = Math.hypot((x - 10) / 7.6, (y - 10) / 7.6, up);
    // The shell can start at z 8 because the cup reaches z 9 and hides its lower end.
    if (far > 1 || z < 8) return false;
    const turn = Math.atan2(y - 10, x - 10);
    if (look === 'hatched' && z > 16 + Math.abs(((turn * 4) % 2) - 1) * 2) return false;
    if (look !== 'painted') return shell;
    // A full turn covers about 20 steps of turn * 3.2, which makes some ten patches of each colour
    // around the belt.
    if (z > 12 && z < 15) return Math.floor(turn * 3.2 + 20) % 2 ? other : light;
    return (z > 17 && z < 18) || (z > 10 && z < 11) ? light : z > 20 ? other : shell;
  });
  if (look !== 'hatched') return;
  // The chick is centred inside the shell at z 18.6 and rises above the broken edge.
  sph(10, 10, 18.6, 5.4, pi('#ffe066'), 5.4, 5);
  both((x) => stud(x(7), 19, x(8.4), 21, pi(BLACK)));
  cyl(10, 15.4, 17.4, 18.6, 1.4, pi('#ff8a1f'));
};
