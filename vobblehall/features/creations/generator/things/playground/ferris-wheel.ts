/*
 * Draws a wheel of two parallel rims on a stand, with spokes carrying a ring of cabins. The rims,
 * spokes and stand meet at the same hub height, and the chosen turn shifts spokes and cabins
 * together.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';

const CABINS = ['#e84142', '#ffc21f', '#3dbb5c', '#3a9ad0', '#8a5cf6', '#ff5fa2', '#ff8a3d', '#14c0b0'];

export const ferrisWheel: Builder = (kit, wish) => {
  const { pi, box, rod, solid, both, vary } = kit;
  const wheel = pi(vxC(wish, 0, vary('#f4f4f2', '#7cc4ff', '#ffb3d1')));
  const stand = pi(vxC(wish, 1, '#3a6df0'));
  const turned = vary(0, 0.4, 0.2);
  const hub = 14;
  box(2, 4, 0, 18, 16, 1, pi('#a9adb5', 'stone'));
  for (const y of [6, 14]) both((x) => rod([x(4), y, 1], [10, y, hub], 0.6, stand));
  rod([10, 5.6, hub], [10, 14.6, hub], 1, stand);
  solid((x, y, z) => {
    const far = Math.hypot(x - 10, z - hub);
    return (Math.abs(y - 8) < 0.6 || Math.abs(y - 12) < 0.6) && far > 8.2 && far < 9.4 && wheel;
  });
  for (const [at, colour] of CABINS.entries()) {
    // Spacing follows the length of the list: eight colours put the cabins 45 degrees apart.
    const angle = turned + (at / CABINS.length) * 2 * Math.PI;
    const [x, z] = [10 + Math.cos(angle) * 8.4, hub + Math.sin(angle) * 8.4];
    for (const y of [8, 12]) rod([10, y, hub], [x, y, z], 0.45, wheel);
    const cabin = pi(wish.parts.seat ?? colour);
    // Two boxes leave a gap from z to z + 1 as the opening. They are placed without rotation, so a
    // cabin stays upright wherever it is on the wheel.
    box(x - 1.5, 8.4, z - 2, x + 1.5, 11.6, z, cabin);
    box(x - 1.5, 8.4, z + 1, x + 1.5, 11.6, z + 2, cabin);
  }
};
