/*
 * Draws a rocket that is starting, waiting or standing on the moon. Moon or smoke and flame come
 * first, then the fins, the engine, the hull and the nose, and finally the windows. The engine,
 * hull, nose and windows all add the same offset `up` to their heights, so they stay joined.
 */
import { vxC, vxM } from '../../description.ts';
import type { Builder } from '../../entry.ts';

export const rocket: Builder = (kit, wish) => {
  const { pi, cyl, cone, sph, stud, solid, vary } = kit;
  const flight = vary('starts', 'waits', 'lands on the moon');
  const fin = wish.parts.wings ?? vxC(wish, 1, vary('#e84142', '#3a6df0', '#ff8a3d'));
  const nose = pi(wish.parts.nose ?? fin, 'metal');
  const [hull, fins] = [pi(vxC(wish, 0, '#f4f4f2'), vxM(wish, 'metal')), pi(fin, 'metal')];
  const [steel, pane] = [
    pi('#4a4f5a', 'metal'),
    pi(wish.parts.windows ?? wish.parts.lights ?? '#4db8ff', 'neon'),
  ];
  // A waiting rocket stands one unit lower, as it has no moon or flame beneath it.
  const up = flight === 'waits' ? 0 : 1;
  if (flight === 'lands on the moon') {
    sph(10, 10, 0, 9.9, pi('#c9ced6', 'stone'), 9.9, 2);
    for (const [x, y] of [
      [4, 14],
      [15, 15],
      [16, 6],
    ] as const)
      cyl(x, y, 1, 2, 1.5, pi('#8b919b', 'stone'));
  }
  if (flight === 'starts') {
    for (const [x, y, r] of [
      [4, 10, 3],
      [16, 9, 3],
      [10, 16, 3.5],
      [10, 4, 3],
      [5, 15, 3],
      [15, 15, 3],
      [15, 4, 2.5],
    ] as const)
      sph(x, y, 1, r, pi('#f7fbff'), r, 2);
    cone(10, 10, 0, 4, 3, pi('#ffb020', 'neon'), 2);
  }
  solid((x, y, z) => {
    const [dx, dy] = [Math.abs(x - 10), Math.abs(y - 10)];
    // The fins taper above z 4 + up. With up 1, z 10 gives 8.5 - 5 * 0.8 = 4.5, the same number as
    // the hull gets, so the fins run into it.
    const reach = 8.5 - Math.max(0, z - 4 - up) * 0.8;
    return (
      z > up &&
      z < 12 &&
      Math.min(dx, dy) < 1 &&
      Math.max(dx, dy) < reach &&
      z + 1 > (Math.max(dx, dy) - 6) * 0.2 &&
      fins
    );
  });
  cyl(10, 10, 2 + up, 4 + up, 3, steel);
  cone(10, 10, 4 + up, 4, 3.5, hull, 4.5);
  cyl(10, 10, 7 + up, 15 + up, 4.5, hull);
  cyl(10, 10, 7 + up, 8 + up, 4.5, fins);
  cone(10, 10, 15 + up, 4, 4.5, hull, 3.5);
  cone(10, 10, 18 + up, 7, 3.6, nose, 0.5);
  stud(8, 11 + up, 12, 15 + up, steel);
  stud(9, 12 + up, 11, 14 + up, pane);
  for (let z = 11; z < 15; z++)
    for (let y = 8; y < 12; y++) {
      // Of the four by four square, only y 9 and 10 at z 12 and 13 become pane; the other twelve
      // voxels form the frame.
      const isPane = z > 11 && z < 14 && y > 8 && y < 11;
      kit.set(14, y, z + up, isPane ? pane : steel);
    }
};
