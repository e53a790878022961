/*
 * Stands a donut upright in a pale foot, with icing towards high y that may carry stripes or
 * sprinkles.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';

const SUGAR = ['#ffffff', '#ffd23f', '#3a9ad0', '#3dbb5c', '#e84142'];

export const donut: Builder = (kit, wish) => {
  const { pi, solid, box, vary, R } = kit;
  const top = vary('sprinkles', 'stripes', 'plain');
  const dough = pi(vxC(wish, 0, '#e0a050'));
  const icing = pi(wish.parts.frosting ?? vxC(wish, 1, vary('#ff7fb5', '#6b3a22', '#8a5cf6')));
  const sugar = SUGAR.map((one) => pi(one));
  box(4, 6, 0, 16, 15, 2, pi('#f4f4f2'));
  solid((x, y, z) => {
    const [dx, dz] = [x - 10, z - 11.4];
    // Measured from a circle of radius 6, the middle of the dough. A tube of radius 3.7 around it
    // leaves a hole of radius 2.3.
    const around = Math.hypot(dx, dz) - 6;
    const deep = y - 10;
    if (Math.hypot(around, deep) > 3.7) return false;
    // The icing runs down in drops.
    if (deep < 0.6 + Math.sin(Math.atan2(dz, dx) * 7) * 0.8) return dough;
    if (top === 'stripes' && Math.floor((dx + dz + 40) / 2) % 3 === 0) return sugar[0] as number;
    // Needs R to stay below 1, as a value of 1 would index past the end of sugar.
    return top === 'sprinkles' && R() < 0.13 ? (sugar[Math.floor(R() * sugar.length)] as number) : icing;
  });
};
