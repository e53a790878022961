/*
 * Builds a butterfly over a flower, from the stem upwards. The wings are one formula tested cell
 * by cell, and the dark body is drawn after them along the middle line where they meet.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { BLACK } from '../../tones.ts';

export const butterfly: Builder = (kit, wish) => {
  const { pi, sph, rod, solid, both, vary } = kit;
  const flower = vary('daisy', 'tulip', 'rose');
  const colour = wish.parts.wings ?? vxC(wish, 0, vary('#ff8a3d', '#3a9ad0', '#8a5cf6'));
  // If the wings have their own wish, the first colour is still free and goes to the spots.
  const [wing, edge, spot] = [pi(colour), pi(BLACK), pi(vxC(wish, wish.parts.wings ? 0 : 1, '#ffffff'))];
  const petals = { daisy: '#ffffff', tulip: '#e84142', rose: '#ff9ec7' }[flower];
  rod([10, 10, 0], [10, 10, 6], 0.8, pi('#2f9e4f'));
  for (let index = 0; index < 6; index++) {
    // Six petals stand 60 degrees apart; the kind of flower changes only their colour.
    const angle = (index / 6) * 2 * Math.PI;
    sph(10 + Math.cos(angle) * 2.6, 10 + Math.sin(angle) * 2.6, 6, 1.8, pi(petals), 1.8, 1.2);
  }
  sph(10, 10, 7, 1.5, pi('#ffd23f'));
  solid((x, y, z) => {
    const out = Math.abs(x - 10);
    const upper = Math.hypot((out - 5) / 4.9, (z - 18) / 5.6);
    const lower = Math.hypot((out - 4) / 3.9, (z - 11.5) / 3.9);
    // The wings lean back, half closed.
    if (Math.abs(y - 10 + out * 0.35) > 0.9 || Math.min(upper, lower) > 1) return false;
    if (Math.hypot(out - 6, z - 19) < 1.5 || Math.hypot(out - 4.6, z - 11) < 1.1) return spot;
    // Both distances must be near the rim, so no dark line cuts through where the upper and lower
    // wings overlap.
    return upper > 0.8 && lower > 0.78 ? edge : wing;
  });
  rod([10, 10.4, 9], [10, 10.4, 19], 1.1, edge);
  sph(10, 10.6, 20.4, 1.8, edge);
  both((x) => rod([x(9.4), 10.6, 21], [x(7), 10.6, 25], 0.8, edge));
};
