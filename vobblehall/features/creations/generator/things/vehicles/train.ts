/*
 * Draws a steam train on its own piece of track, with the boiler and chimney at high y and the cab
 * at low y. The drawing goes from the sleepers and rails up to the frame, the boiler and the cab,
 * then adds wheels, lamp and the sloping guard in front. Vary ends it with smoke, coal on the
 * cab's roof, or neither.
 */
import { vxC, vxM } from '../../description.ts';
import type { Builder } from '../../entry.ts';

export const train: Builder = (kit, wish) => {
  const { pi, box, rod, cyl, sph, solid, both, vary } = kit;
  const steam = vary('steams', 'waits', 'carries coal');
  const colour = vxC(wish, 0, vary('#e03131', '#2f8f5a', '#3a6df0'));
  const [paint, trim] = [pi(colour, vxM(wish)), pi(vxC(wish, 1, '#ffc21f'))];
  const [black, wood] = [pi('#2a2d35', 'metal'), pi('#6b4426', 'wood')];
  // Seven sleepers, from y 0 to y 18, with gaps of 1.6 between them.
  for (let y = 0; y < 20; y += 3) box(3, y, 0, 17, y + 1.4, 1, wood);
  both((x) => box(x(5), 0, 1, x(6), 20, 2, pi('#9aa1ad', 'metal')));
  box(4, 1, 4, 16, 19, 6, black);
  rod([10, 8, 10], [10, 16, 10], 4.4, paint);
  cyl(10, 15, 14, 19, 1.6, pi(wish.parts.chimney ?? '#2a2d35', 'metal'));
  cyl(10, 15, 18, 20, 2.4, pi(wish.parts.chimney ?? '#2a2d35', 'metal'));
  sph(10, 10, 14.6, 1.8, trim);
  box(4, 0, 6, 16, 7, 17, paint);
  box(3, 0, 17, 17, 8, 18, wish.roof ? pi(wish.roof) : trim);
  const pane = pi(wish.parts.windows ?? '#ffdf8a', 'neon');
  both((x) => box(x(4), 2, 11, x(3), 5.4, 15, pane));
  both((x) => box(x(5), 6.8, 13, x(7), 7.8, 16, pane));
  solid((x, y, z) => {
    // Takes the nearest of three axles. They sit at z 4.4 with a radius of 2.8, so the wheels
    // reach down to 1.6, between the rails' z 1 and 2.
    const far = Math.min(...[3.5, 9.5, 15.5].map((axle) => Math.hypot(y - axle, z - 4.4)));
    const out = Math.abs(x - 10);
    return (
      out > 5 && out < 7.4 && far < 2.8 && (far < 1.2 ? trim : pi(wish.parts.wheels ?? '#3b3f48', 'metal'))
    );
  });
  box(8.6, 19, 9, 11.4, 20, 12, pi(wish.parts.lights ?? '#fff3b0', 'neon'));
  // Each step of the guard is a unit higher, 0.6 further forward and two units narrower: 12 wide
  // at up 0 and 8 at up 2.
  for (let up = 0; up < 3; up++) box(4 + up, 18 + up * 0.6, 2 + up, 16 - up, 19 + up * 0.6, 3 + up, trim);
  if (steam === 'steams')
    for (const [y, z, r] of [
      [14, 22, 2],
      [11, 24, 2.4],
    ] as const)
      sph(10, y, z, r, pi('#f7fbff'));
  if (steam === 'carries coal') box(6, 1, 18, 14, 6, 20, pi('#2a2d35'));
};
