/*
 * Builds a street light, or a traffic light when the wish's text names one. Both builders are
 * constants declared below lantern, which works as long as lantern is called after the file has
 * run.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { darker } from '../../tones.ts';
import { vxHas } from '../../words.ts';

export const lantern: Builder = (kit, wish) => {
  if (vxHas(wish.t, ['traffic light', 'stoplicht', 'verkeerslicht']) >= 0) trafficLight(kit, wish);
  else streetLight(kit, wish);
};

const trafficLight: Builder = (kit, wish) => {
  const { pi, cyl, box, vary } = kit;
  // These strings must stay equal to the ones in the loop below, since the lit lamp is found by
  // comparing them.
  const shines = vary('#3ddc84', '#ffc21f', '#ff3b30');
  const metal = pi(vxC(wish, 0, '#2a2d35'), 'metal');
  cyl(10, 10, 0, 1, 4, metal);
  cyl(10, 10, 1, 11, 1, pi(vxC(wish, 1, '#8b919b'), 'metal'));
  box(6, 7, 10, 14, 13, 26, metal);
  for (const [index, light] of ['#3ddc84', '#ffc21f', '#ff3b30'].entries()) {
    const colour = wish.parts.lights ?? light;
    // The comparison uses the default colour, not the wished one. With a wished colour all three
    // lamps take it, but still only one is neon.
    const pair = light === shines ? pi(colour, 'neon') : pi(darker(colour, 0.55));
    // Index 0 is the lowest, so green sits at z 11 to 15 and red at 21 to 25.
    box(8, 13, 11 + index * 5, 12, 14, 15 + index * 5, pair);
  }
};

const streetLight: Builder = (kit, wish) => {
  const { pi, cyl, cone, box, rod, sph, both, vary } = kit;
  const arms = vary('one', 'flowers', 'two');
  const metal = pi(vxC(wish, 0, vary('#23262e', '#1f6b3a', '#1d2a5c')), 'metal');
  const light = pi(wish.parts.lights ?? vxC(wish, 1, '#ffcf6b'), 'neon');
  cyl(10, 10, 0, 1, 4, metal);
  cone(10, 10, 1, 3, 3, metal, 1);
  cyl(10, 10, 4, 18, 1, metal);
  // Draws one lamp around x with its foot at z: a cup, a light 4 high and a roof.
  const lamp = (x: number, z: number) => {
    cone(x, 10, z, 2, 1.5, metal, 3);
    box(x - 2, 8, z + 2, x + 2, 12, z + 6, light);
    // The corner posts run from 1.5 to 2.5 off the centre, so they straddle the edges of the light
    // at 2.
    for (const dx of [-2.5, 1.5])
      for (const y of [7.5, 11.5]) box(x + dx, y, z + 2, x + dx + 1, y + 1, z + 6, metal);
    cone(x, 10, z + 6, 2.4, 3.6, metal, 1);
  };
  if (arms === 'two') {
    both((x) => rod([x(10), 10, 14], [x(4), 10, 15], 1, metal));
    // The lamps stand where the arms end, and the return leaves out the one in the middle.
    both((x) => lamp(x(4), 15));
    sph(10, 10, 19, 1.5, metal);
    return;
  }
  lamp(10, 17);
  if (arms !== 'flowers') return;
  both((x) => {
    rod([x(10), 10, 14], [x(5), 10, 14], 0.8, metal);
    sph(x(5), 10, 11.5, 2.6, pi('#2f9e4f'), 2.6, 2);
    for (const [dx, dy, c] of [
      [-1, 2, '#ff5fa2'],
      [1.5, 1.5, '#ffd23f'],
      [2, -1, '#ff5fa2'],
    ] as const)
      sph(x(5) + dx, 10 + dy, 12.5, 1, pi(wish.parts.flowers ?? c));
  });
};
