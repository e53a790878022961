/*
 * Builds a padlock that is closed, open, or closed with a heart in place of the keyhole. The
 * shackle is drawn before the body, so its lower ends disappear into the box, whose top is at z
 * 14.
 */
import { metal, vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { BLACK, darker, GOLD } from '../../tones.ts';

export const lock: Builder = (kit, wish) => {
  const { pi, box, solid, front, vary } = kit;
  const colour = vxC(wish, 0, vary(GOLD, '#e84142', '#3a9ad0'));
  const state = vary('closed', 'open', 'heart');
  const [body, rim] = [pi(colour, metal(wish, colour)), pi(darker(colour, 0.25))];
  const shackle = vxC(wish, 1, '#b8c2d0');
  const up = state === 'open' ? 3 : 0;
  solid((x, y, z) => {
    if (Math.abs(y - 10) > 1.6) return false;
    const out = Math.abs(x - 10);
    // Above the bend the distance is measured around a centre, and below it straight out from the
    // middle, so an arch joins two upright legs of equal thickness.
    const far = z > 17 + up ? Math.hypot(out, z - 17 - up) : out;
    if (far < 3.6 || far > 6.2 || z < 13) return false;
    // When open, the whole arch is 3 higher and the leg from x 10 onwards stops at z 16.6, clear
    // of the body; the other leg still reaches in.
    return (x < 10 || !up || z > 16.6) && pi(shackle, metal(wish, shackle));
  });
  box(2, 6, 0, 18, 14, 14, body);
  for (const z of [1, 12]) box(2, 6, z, 18, 14.6, z + 1, rim);
  if (state === 'heart') {
    for (const [x, z, wide] of [
      [7, 8, 2],
      [11, 8, 2],
      [6, 6, 8],
      [7, 5, 6],
      [8, 4, 4],
      [9, 3, 2],
    ] as const)
      front(x, z, x + wide, z === 6 ? 8 : z + 1, pi('#ff5f7a'));
  } else {
    front(8, 7, 12, 10, pi(BLACK));
    front(9, 4, 11, 7, pi(BLACK));
  }
};
