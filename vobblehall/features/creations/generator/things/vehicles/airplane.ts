/*
 * Builds an aeroplane on a display stand, with a propeller, jets or floats. The body, wings, tail
 * and windows are shared and placed relative to one height, so the engine choice comes last and
 * adds its own parts below or in front.
 */
import { vxC, vxM } from '../../description.ts';
import type { Builder } from '../../entry.ts';

export const airplane: Builder = (kit, wish) => {
  const { pi, box, rod, sph, cyl, both, vary } = kit;
  const engine = vary('propeller', 'jets', 'floats');
  const colour = vxC(wish, 0, vary('#f4f4f2', '#ffb020', '#e84142'));
  // A red body gets an off-white default for the second colour, so the wings and tail do not blend
  // into it.
  const second = vxC(wish, 1, colour === '#e84142' ? '#f4f4f2' : '#e84142');
  const [body, wing] = [pi(colour, vxM(wish)), pi(wish.parts.wings ?? second)];
  const [tail, dark] = [pi(wish.parts.tail ?? second), pi('#2a2d35')];
  // Changing this moves the plane and the top of the post together; the floats hang 5 below it and
  // would then need to stay above the ground.
  const z = 8;
  cyl(10, 10, 0, 1, 3, pi('#4a4f5a', 'stone'));
  box(9.5, 9.5, 1, 10.5, 10.5, z - 2, pi('#c9ced6', 'metal'));
  rod([10, 4, z + 0.6], [10, 15, z], 3, body);
  rod([10, 1.5, z + 1.4], [10, 4, z + 0.6], 1.6, body, 3);
  sph(10, 16, z, 2.8, pi(wish.parts.nose ?? colour), 2.5);
  box(0, 8, z - 1, 20, 13, z, wing);
  box(4, 1, z + 1, 16, 4, z + 2, wing);
  box(9.5, 0, z + 2, 10.5, 4, z + 7, tail);
  const pane = pi(wish.parts.windows ?? '#3f7fc4', 'metal');
  box(8, 12, z + 2, 12, 15, z + 4, pane);
  both((x) => [5, 8].map((y) => box(x(7), y, z + 0.6, x(6), y + 1.5, z + 2, pane)));
  if (engine === 'jets') both((x) => rod([x(4), 9, z - 2], [x(4), 14, z - 2], 1.5, body));
  else {
    box(9, 18, z - 0.6, 11, 19, z + 1, dark);
    box(9.5, 19, z - 5, 10.5, 20, z + 5, dark);
  }
  if (engine === 'floats') both((x) => rod([x(6), 5, z - 5], [x(6), 16, z - 5], 1.2, wing));
};
