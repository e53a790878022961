/*
 * Draws a motorbike along y with its front wheel at y 16. The frame is the same for all kinds: a
 * trip adds bags on both sides at the back, a scooter adds a shield in front of the rider, and a
 * road bike adds nothing.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';

export const motorbike: Builder = (kit, wish) => {
  const { pi, rod, box, sph, solid, both, vary } = kit;
  const kind = vary('road', 'trip', 'scooter');
  const colour = vxC(wish, 0, vary('#e03131', '#2a2d35', '#7fd0c4'));
  const [paint, steel] = [pi(colour), pi('#c9ced6', 'metal')];
  const [tyre, hub] = [pi('#17181c'), pi(wish.parts.wheels ?? '#c9ced6', 'metal')];
  const seat = pi(wish.parts.seat ?? vxC(wish, 1, '#3b2a1e'));
  solid((x, y, z) => {
    const far = Math.min(Math.hypot(y - 4, z - 4), Math.hypot(y - 16, z - 4));
    // A wished wheel colour widens the hub from 2 to 3.2, so that it shows clearly and leaves a
    // tyre only 0.9 thick.
    return Math.abs(x - 10) < 1.6 && far < 4.1 && (far < (wish.parts.wheels ? 3.2 : 2) ? hub : tyre);
  });
  box(7.5, 7, 3, 12.5, 12, 8, steel);
  sph(10, 11.5, 10.5, 2.8, paint, 4, 2.4);
  box(8, 2, 8.4, 12, 9, 10, paint);
  box(7.6, 2.4, 10, 12.4, 9, 11.6, seat);
  rod([10, 16, 4], [10, 13, 13], 1, steel);
  rod([5, 12.4, 14], [15, 12.4, 14], 0.8, steel);
  sph(10, 15, 11.6, 1.8, pi(wish.parts.lights ?? '#fff3b0', 'neon'));
  both((x) => rod([x(7), 10, 3], [x(7), 1, 4], 0.9, steel));
  box(8, 13, 8, 12, 18.6, 9, paint);
  if (kind === 'trip') both((x) => box(x(5), 1, 5, x(8), 6, 10, pi('#8b5a2b')));
  if (kind === 'scooter') box(7, 12.6, 3, 13, 14, 12, paint);
};
