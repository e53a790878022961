/*
 * Builds a fountain of two basins with eight falling streams, topped by a jet, a fish or flowers.
 * It works from the ground up, and the lower basin has to be hollowed before its water and the
 * column go in.
 */
import { vxC, vxM } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { darker, GOLD } from '../../tones.ts';

export const fountain: Builder = (kit, wish) => {
  const { pi, cyl, cone, sph, box, vary } = kit;
  const top = vary('jet', 'fish', 'flowers');
  const colour = vxC(wish, 0, vary('#e3dccb', '#c9ced6', '#e8c9a0'));
  const [stone, edge] = [pi(colour, vxM(wish, 'stone')), pi(darker(colour, 0.12), vxM(wish, 'stone'))];
  const [water, foam] = [pi(vxC(wish, 1, '#39a9f0')), pi('#bfe6ff')];
  cyl(10, 10, 0, 4, 10, edge);
  cyl(10, 10, 4, 5, 10, stone);
  // Paint 0 leaves a rim 1.6 thick. The water then fills up to z 4, which is 1 below that rim.
  cyl(10, 10, 3, 5, 8.4, 0);
  cyl(10, 10, 2, 4, 8.6, water);
  cyl(10, 10, 3, 11, 2, stone);
  cone(10, 10, 10, 3, 3, stone, 6);
  cyl(10, 10, 12, 13, 6, edge);
  cyl(10, 10, 12, 13.4, 5, water);
  cyl(10, 10, 13, 17, 1, stone);
  cone(10, 10, 16, 2, 1.5, stone, 3);
  cyl(10, 10, 17, 18, 2, water);
  // The half step puts the streams at 22.5 degrees, 67.5 and so on, at radius 6.4, just outside
  // the upper basin's 6.
  for (let index = 0; index < 8; index++) {
    const angle = (index + 0.5) * (Math.PI / 4);
    const [dx, dy] = [Math.cos(angle), Math.sin(angle)];
    // Foam comes at z 6, 9 and 12, where z % 3 is 0.
    for (let z = 4; z < 13; z++)
      box(
        10 + dx * 6.4 - 0.5,
        10 + dy * 6.4 - 0.5,
        z,
        10 + dx * 6.4 + 0.5,
        10 + dy * 6.4 + 0.5,
        z + 1,
        z % 3 ? water : foam,
      );
    sph(10 + dx * 6.8, 10 + dy * 6.8, 4, 1, foam);
  }
  if (top === 'jet') {
    cyl(10, 10, 18, 22, 1, water);
    for (const [dx, dy] of [
      [2, 0],
      [-2, 0],
      [0, 2],
      [0, -2],
    ] as const) {
      // For an offset of 2, the drops lie 1.6 out at z 22.5 and 3 out at z 21, so the spray bends
      // outwards and down.
      sph(10 + dx * 0.8, 10 + dy * 0.8, 22.5, 1, foam);
      sph(10 + dx * 1.5, 10 + dy * 1.5, 21, 1, water);
    }
  } else if (top === 'fish') {
    const gold = pi(GOLD, 'gold');
    sph(10, 10, 20, 2, gold);
    sph(10, 10, 22.5, 1.2, gold);
    kit.drawing(['gg..gg', '.gggg.'], 7, 24, [9, 11], { g: gold });
  } else
    for (const [x, y, c] of [
      [8.6, 9, '#ff5fa2'],
      [11.6, 9.4, '#ffd23f'],
      [10, 11.6, '#e84142'],
    ] as const)
      sph(x, y, 19, 1.6, pi(c));
};
