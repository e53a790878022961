/*
 * Builds an upright watch: a looped strap, a round case in front of it, then hands and an optional
 * display.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { BLACK, GOLD } from '../../tones.ts';

export const watch: Builder = (kit, wish) => {
  const { pi, solid, rod, box, vary } = kit;
  const strap = pi(vxC(wish, 0, vary('#8b5a2b', '#2f6fd6', '#e84142')));
  const shows = vary('hands', 'steps', 'date');
  const [rim, dial] = [pi(vxC(wish, 1, GOLD)), pi(shows === 'steps' ? '#1d2a5c' : '#fbfaf6')];
  const hand = pi(shows === 'steps' ? '#4dfcff' : BLACK);
  solid((x, y, z) => {
    // Scaling z by 0.66 stretches the loop, which reaches 8 in y but about 12 in z.
    const far = Math.hypot(y - 8, (z - 12) * 0.66);
    return Math.abs(x - 10) < 3 && far > 6.4 && far < 8 && strap;
  });
  solid((x, y, z) => {
    const far = Math.hypot(x - 10, z - 12);
    if (y < 14 || y > 17 || far > 7.4) return false;
    // The dial stops at y 16 and the rim at 17, leaving a raised edge around the hands.
    return far > 5.6 ? rim : y < 16 && dial;
  });
  box(17, 14, 11, 18.6, 16, 13, rim);
  rod([10, 16, 12], [10, 16, 16], 0.6, hand);
  rod([10, 16, 12], [13, 16, 12], 0.6, hand);
  if (shows === 'date') box(6, 15, 11, 8, 16.6, 13, pi('#e84142'));
  if (shows === 'steps') box(7, 15, 8, 13, 16.6, 9, pi('#3ddc84', 'neon'));
};
