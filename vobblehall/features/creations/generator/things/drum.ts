/*
 * Builds a drum with two sticks, in one look taller and in another with a cymbal on a stand behind
 * it.
 */
import { vxC, vxM } from '../description.ts';
import type { Builder } from '../entry.ts';
import { GOLD } from '../tones.ts';

export const drum: Builder = (kit, wish) => {
  const { pi, cyl, rod, sph, repaint, both, vary } = kit;
  const look = vary('sticks', 'cymbals', 'tall');
  const colour = vxC(wish, 0, vary('#e03131', '#2f6fd6', '#2f9e4f'));
  const [shell, rim] = [pi(colour, vxM(wish)), pi(vxC(wish, 1, GOLD))];
  const wood = pi('#d9a35f', 'wood');
  const top = look === 'tall' ? 17 : 13;
  cyl(10, 10, 1, top, 8, shell);
  repaint(shell, (x, y) => {
    // The circle is split into twelve parts of 30 degrees, with a stripe of about 10 degrees in
    // the middle of each.
    const turn = ((Math.atan2(y - 10, x - 10) / Math.PI + 1) * 6) % 1;
    return Math.abs(turn - 0.5) < 0.17 && rim;
  });
  // The upper hoop ends at top + 1, level with the drum skin that is laid inside it next.
  for (const z of [0, top - 1]) cyl(10, 10, z, z + 2, 8.6, rim);
  cyl(10, 10, top, top + 1, 7.4, pi('#fff8ea'));
  both((x) => {
    rod([x(7.4), 14, top + 1.6], [x(5), 4, top + 3], 0.8, wood);
    sph(x(7.4), 14, top + 1.8, 1.3, wood);
  });
  if (look !== 'cymbals') return;
  rod([10, 2, 0], [10, 2, 22], 0.7, pi('#8b919b', 'metal'));
  cyl(10, 4, 22, 23, 4.6, pi(GOLD, 'gold'));
};
