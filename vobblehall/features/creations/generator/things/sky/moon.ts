/*
 * Draws a moon above a bank of clouds, either as a full ball with craters or as a crescent with a
 * face and a star. The full moon stops once its clouds are drawn, and the sleeping crescent goes
 * on to get a nightcap.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { BLACK, darker } from '../../tones.ts';

/** The craters of the full moon: their positions and radii. */
const CRATERS = [
  [6, 17, 17, 2.4],
  [13, 18, 11, 2],
  [15, 15, 18, 1.8],
  [17, 13, 11, 2],
  [8, 17, 9, 1.4],
  [9, 12, 22, 2.2],
] as const;

export const moon: Builder = (kit, wish) => {
  const { pi, sph, box, solid, front, vary } = kit;
  const phase = vary('crescent', 'full', 'sleeps');
  const colour = vxC(wish, 0, phase === 'full' ? '#dfe3ea' : '#ffe27a');
  const [light, dark, cloud] = [pi(colour), pi(darker(colour, 0.16)), pi(vxC(wish, 1, '#f7fbff'))];
  if (phase === 'full')
    solid((x, y, z) => {
      if (Math.hypot(x - 10, y - 10, z - 14) > 9.4) return false;
      // Craters are only a darker colour, not dents: a point of the ball is dark when it lies
      // inside one of the crater balls.
      return CRATERS.some(([a, b, c, r]) => Math.hypot(x - a, y - b, z - c) < r) ? dark : light;
    });
  else
    solid((x, y, z) => {
      const far = Math.hypot(x - 10, z - 15);
      // Half the thickness goes from 3 in the middle to 1.4 at the rim, which rounds the edge.
      const thick = 3 - (far / 10) ** 4 * 1.6;
      // The crescent is a disc of radius 10 with a circle of radius 7.4 cut out towards the upper
      // right. The star later hangs in that space.
      return far < 10 && Math.hypot(x - 14.6, z - 17) > 7.4 && Math.abs(y - 10) < thick && light;
    });
  for (const [x, y, r] of [
    [10, 10, 4],
    [5.4, 11, 3.4],
    [14.6, 11, 3.4],
    [9, 14, 3],
  ] as const)
    sph(x, y, 2.6, r, cloud, r, r * 0.75);
  if (phase === 'full') return;
  // A sleeping eye is one unit high, an open one two.
  front(3.4, 15, 5, phase === 'sleeps' ? 16 : 17, pi(BLACK));
  front(4, 12, 6, 13, pi('#ff9f7a'));
  const star = pi('#ffd23f', 'neon');
  box(14, 9, 17, 17, 11, 18, star);
  box(15, 9, 16, 16, 11, 19, star);
  if (phase !== 'sleeps') return;
  // A nightcap.
  sph(7, 10, 24, 4, pi('#3a6df0'), 3, 2);
  sph(3, 10, 22, 1.4, pi('#ffffff'));
};
