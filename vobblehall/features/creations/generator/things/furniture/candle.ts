/*
 * Stands a thick candle with a flame on a stepped plate, between leaves and berries whose colours
 * follow the varied foot.
 */
import { vxC, vxM } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { GOLD } from '../../tones.ts';

export const candle: Builder = (kit, wish) => {
  const { pi, cyl, cone, sph, both, vary } = kit;
  const foot = vary('holly', 'roses', 'snow');
  const [wax, plate] = [
    pi(vxC(wish, 0, vary('#d0212f', '#fff4dc', '#2f8f5a')), vxM(wish)),
    pi(vxC(wish, 1, GOLD)),
  ];
  const leaf = pi(foot === 'snow' ? '#ffffff' : '#2f7a45');
  const berry = pi({ holly: '#e03131', roses: '#ff8fc4', snow: '#7cc4ff' }[foot]);
  cyl(10, 10, 0, 1, 9, plate);
  cyl(10, 10, 1, 2, 8, plate);
  cyl(10, 10, 2, 18, 3.6, wax);
  both((x) => {
    // The middle leaf lies further out than the other two, so the three follow the round plate.
    for (const y of [5.4, 10, 14.6]) sph(x(y === 10 ? 4 : 6), y, 3, 2, leaf, 2, 1.4);
    sph(x(8), 15.6, 4, 1.2, berry);
    sph(x(4.4), 12.6, 4, 1.2, berry);
  });
  // A drip of wax: its centre is 3.16 from the middle, so about 0.56 sticks out of the candle.
  cyl(13, 11, 12, 17, 1, wax);
  cyl(10, 10, 18, 19, 0.6, pi('#2a2d35'));
  sph(10, 10, 21, 1.8, pi('#ff9f1f', 'neon'), 1.8, 2.4);
  cone(10, 10, 22.6, 3.4, 1.4, pi('#ffd86b', 'neon'));
};
