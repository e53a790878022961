/*
 * Draws a tractor with its front at high y: a long bonnet, a cab at the back, a chimney, and big
 * wheels behind small ones. The varied job adds a roll of hay on the roof, a plough at the back,
 * or nothing.
 */
import { vxC, vxM } from '../../description.ts';
import type { Builder } from '../../entry.ts';

export const tractor: Builder = (kit, wish) => {
  const { pi, box, cyl, solid, both, vary } = kit;
  const job = vary('drives', 'hay', 'plough');
  const colour = vxC(wish, 0, vary('#3dbb5c', '#e03131', '#3a6df0'));
  const [paint, dark] = [pi(colour, vxM(wish)), pi('#2a2d35', 'metal')];
  const [hub, tyre] = [pi(wish.parts.wheels ?? vxC(wish, 1, '#ffc21f')), pi('#17181c')];
  box(7, 2, 5, 13, 18, 7, dark);
  box(7, 9, 7, 13, 19, 12, paint);
  box(7, 19, 8, 13, 19.6, 11, dark);
  both((x) => box(x(7), 19, 9, x(9), 20, 11, pi(wish.parts.lights ?? '#fff3b0', 'neon')));
  box(6, 2, 7, 14, 9, 10, paint);
  const pane = pi(wish.parts.windows ?? '#3f6f9c', 'metal');
  box(6.6, 2.6, 10, 13.4, 8.4, 16, pane);
  for (const y of [2, 8]) both((x) => box(x(6), y, 10, x(7), y + 1, 16, paint));
  box(5, 1, 16, 15, 10, 17.4, wish.roof ? pi(wish.roof) : paint);
  cyl(11.6, 14, 12, 17, 0.8, pi(wish.parts.chimney ?? '#4a4f5a', 'metal'));
  solid((x, y, z) => {
    const out = Math.abs(x - 10);
    // The wheels differ in size but reach the same ground: the back one goes down to 5 - 5.2 =
    // -0.2 and the front one to 3 - 3.1 = -0.1. Change a radius together with its axle height.
    const back = Math.hypot(y - 5, z - 5);
    const fore = Math.hypot(y - 16, z - 3);
    if (out > 4 && out < 8 && back < 5.2) return back < 2.8 ? hub : tyre;
    return out > 2.8 && out < 6 && fore < 3.1 && (fore < 1.6 ? hub : tyre);
  });
  // The hay starts at z 17.4 because the roof ends there.
  if (job === 'hay') cyl(10, 2, 17.4, 20, 2.6, pi('#e8c04a'));
  if (job === 'plough') box(3, 0, 0, 17, 1.4, 3, pi('#c9ced6', 'metal'));
};
