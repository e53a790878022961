/*
 * Builds a sword standing point down in a rock, on a cushion or on grass. The stand is drawn first
 * and the blade afterwards, so the blade cuts through whatever it is planted in.
 */
import { metal, vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { GOLD, lighter } from '../../tones.ts';

export const sword: Builder = (kit, wish) => {
  const { pi, box, sph, cyl, both, vary } = kit;
  const stands = vary('in a stone', 'on a cushion', 'on grass');
  const steel = vxC(wish, 0, vary('#d3dae4', '#7cdcff', '#ffb020'));
  const hilt = vxC(wish, 1, GOLD);
  const [blade, edge, guard] = [
    pi(steel, metal(wish, steel)),
    pi(lighter(steel, 0.4), 'metal'),
    pi(hilt, 'metal'),
  ];
  if (stands === 'in a stone') {
    sph(10, 10, 0, 8, pi('#8b919b', 'stone'), 7, 6);
    sph(5, 13, 0, 4, pi('#7a7f88', 'stone'), 4, 3.6);
  } else if (stands === 'on a cushion') box(3, 3, 0, 17, 17, 3, pi('#b3122e'));
  else cyl(10, 10, 0, 2, 8, pi('#6cc551'));
  // Starting at z 2 hides some of the blade in the cushion, whose top is at 3, and more in the
  // rock, which rises to 6.
  box(8, 9, 2, 12, 11, 17, blade);
  // Narrower than the blade but 0.4 deeper on each face, this lighter strip forms a raised ridge.
  box(9.4, 8.6, 3, 10.6, 11.4, 17, edge);
  box(4, 8.5, 17, 16, 11.5, 19, guard);
  both((x) => sph(x(4), 10, 18, 1.6, guard));
  box(9, 9, 19, 11, 11, 24, pi('#6b4426', 'wood'));
  sph(10, 10, 24.6, 1.7, pi(wish.parts.jewels ?? '#e8334a', 'metal'));
};
