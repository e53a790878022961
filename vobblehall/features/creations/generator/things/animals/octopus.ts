/*
 * Builds an octopus whose eight arms are placed by angle around the middle before the head goes on
 * top.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { BLACK, lighter } from '../../tones.ts';
import { wear } from '../clothes.ts';

export const octopus: Builder = (kit, wish) => {
  const { pi, sph, rod, stud, front, both, vary } = kit;
  const mood = vary('smiles', 'waves', 'wonders');
  const colour = vxC(wish, 0, vary('#ff7f6b', '#8a5cf6', '#3aa6c9'));
  const [skin, tips] = [pi(colour), pi(wish.parts.arms ?? vxC(wish, 1, lighter(colour, 0.35)))];
  for (let arm = 0; arm < 8; arm++) {
    // The half step turns the ring by 22.5 degrees, so no arm points straight along x or y.
    const angle = (arm + 0.5) * (Math.PI / 4);
    const at = (out: number, z: number) =>
      [10 + Math.cos(angle) * out, 10 + Math.sin(angle) * out, z] as const;
    // A waving octopus lifts the tips of arms 0, 3 and 6 to height 7; the rest end at 3.4.
    const up = mood === 'waves' && arm % 3 === 0 ? 7 : 3.4;
    rod(at(3, 6), at(6.6, 1.6), 1.8, skin, 1.5);
    rod(at(6.6, 1.6), at(8.6, up), 1.4, tips, 0.9);
  }
  sph(10, 10, 12.4, 6.4, skin, 6, 7);
  both((x) => {
    stud(x(6.4), 10, x(8.6), 13, pi(wish.parts.eyes ?? BLACK));
    front(x(6.4), 12, x(7.4), 13, pi('#ffffff'));
  });
  if (mood === 'wonders') front(9, 7, 11, 9, pi('#7a2f2a'));
  else front(8, 8, 12, 9, pi('#7a2f2a'));
  wear(kit, wish, { y: 10, top: 18.4, wide: 4.4 });
};
