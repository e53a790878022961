/*
 * Draws a helicopter on two skids, with a rounded cabin, a tail at low y and two crossed blades.
 * The varied job changes only the last step: a rescue line, a police light, or nothing extra for
 * sightseeing.
 */
import { vxC, vxM } from '../../description.ts';
import type { Builder } from '../../entry.ts';

export const helicopter: Builder = (kit, wish) => {
  const { pi, box, rod, sph, both, vary } = kit;
  const job = vary('sightseeing', 'rescue', 'police');
  const colour = vxC(wish, 0, vary('#ffb020', '#e84142', '#3a6df0'));
  const second = vxC(wish, 1, '#f4f4f2');
  const [body, trim, steel] = [pi(colour, vxM(wish)), pi(second), pi('#2a2d35', 'metal')];
  both((x) => {
    rod([x(5), 5, 1], [x(5), 16, 1], 0.8, steel);
    for (const y of [8, 13]) rod([x(5), y, 1], [x(7), y, 5], 0.7, steel);
  });
  sph(10, 12, 9, 5, body, 6.4, 5);
  const pane = pi(wish.parts.windows ?? '#3f7fc4', 'metal');
  kit.front(6, 8.5, 14, 13, pane);
  both((x) => box(x(5.6), 11, 9, x(4.6), 14, 12, pane));
  rod([10, 7, 10], [10, 1, 11.5], 2, body, 1);
  box(9.5, 0, 10, 10.5, 2.4, 16, pi(wish.parts.tail ?? second));
  box(10.5, 0, 13, 11.5, 1, 17, steel);
  box(5, 10, 6, 15, 12, 7, trim);
  box(9, 11, 13, 11, 13, 16, steel);
  const blades = pi(wish.parts.wings ?? '#3b3f48');
  // Both blades lie between z 16 and 17, right on top of the mast that ends at z 16, and cross
  // over it near x 10, y 12.
  box(0, 11.4, 16, 20, 12.8, 17, blades);
  box(9.4, 3, 16, 10.8, 20, 17, blades);
  if (job === 'rescue') rod([15, 12, 8], [16, 12, 2], 0.6, trim);
  if (job === 'police') sph(10, 12, 4, 1.2, pi('#3a9dff', 'neon'));
};
