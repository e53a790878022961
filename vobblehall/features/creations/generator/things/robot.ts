/*
 * Draws a boxy metal robot with mirrored limbs and one of three glowing faces. The last step
 * depends on the text of the wish: a hat or crown is left to wear, otherwise the robot gets an
 * antenna.
 */
import { vxC } from '../description.ts';
import type { Builder } from '../entry.ts';
import { mentions } from '../words.ts';
import { wear } from './clothes.ts';

export const robot: Builder = (kit, wish) => {
  const { pi, sph, rod, box, both, vary, cyl } = kit;
  const face = vary('eyes', 'visor', 'smile');
  const colour = vxC(wish, 0, vary('#c9ced6', '#ffb020', '#7cc4ff'));
  // Arms and legs share one paint, so a colour named for the arms also colours the legs, and wins
  // if both are named.
  const limb = wish.parts.arms ?? wish.parts.legs ?? vxC(wish, 1, vary('#3a6df0', '#e84142', '#8a5cf6'));
  const [body, limbs] = [pi(colour, 'metal'), pi(limb, 'metal')];
  const glow = pi(wish.parts.eyes ?? '#4dfcff', 'neon');
  const [dark, tip] = [pi('#1d2230'), pi(wish.parts.antenna ?? '#ff4d4d', 'neon')];

  both((x) => {
    box(x(5), 8, 0, x(9), 14, 2, body);
    box(x(6), 9, 2, x(8), 11, 5, limbs);
    rod([x(3.5), 10, 10], [x(3), 12, 6], 1, limbs);
    sph(x(3), 12, 5, 1.5, body);
    cyl(x(2), 10, 16, 20, 2, limbs);
  });
  box(5, 6, 5, 15, 14, 12, body);
  box(6, 14, 6, 14, 15, 11, dark);
  box(7, 15, 7, 13, 16, 9, glow);
  box(8, 8, 12, 12, 12, 13, dark);
  box(3, 4, 13, 17, 15, 23, body);
  box(4, 15, 14, 16, 16, 22, dark);
  if (face === 'visor') box(5, 16, 17, 15, 17, 20, glow);
  else both((x) => box(x(6), 16, face === 'smile' ? 18 : 17, x(8), 17, face === 'smile' ? 21 : 20, glow));
  if (face === 'smile') box(7, 16, 15, 13, 17, 16, glow);
  // Returning early leaves out the antenna, which would otherwise stand where the headwear goes.
  if (mentions(wish.t, 'hat') || mentions(wish.t, 'crown')) {
    wear(kit, wish, { y: 9.5, top: 22.6, wide: 4.4 });
    return;
  }
  box(9, 9, 23, 11, 11, 24, dark);
  sph(10, 10, 25, 1, tip);
};
