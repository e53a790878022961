/*
 * Builds a rounder, big-headed statue on a plinth, as a sword bearer, a winged figure or a torch
 * bearer. The plinth, robe, belt and head are shared. The sword and wings branches each finish
 * with a return, so the closing lines need no test and draw the torch bearer.
 */
import { vxC, vxM } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { darker, GOLD } from '../../tones.ts';

export const statue: Builder = (kit, wish) => {
  const { pi, box, rod, sph, cone, cyl, both, stud, vary } = kit;
  const hero = vary('torch', 'wings', 'sword');
  const colour = vxC(wish, 0, vary('#d6d2c6', '#6fae9a', '#c98d55'));
  const [stone, folds] = [pi(colour, vxM(wish, 'stone')), pi(darker(colour, 0.16), vxM(wish, 'stone'))];
  const [line, gold] = [pi(darker(colour, 0.6)), pi(GOLD, 'gold')];
  const plinth = pi(wish.parts.base ?? vxC(wish, 1, '#4a4f5a'), 'stone');

  box(4, 4, 0, 16, 16, 2, plinth);
  box(5, 5, 2, 15, 15, 4, plinth);
  box(7, 15, 0.6, 13, 16, 2, gold);
  cone(10, 10, 4, 8, 4.5, stone, 3.2);
  for (const x of [6.5, 9.4, 12.5]) kit.front(x, 4, x + 1, 9, folds);
  // The belt is gold for the sword bearer and the darker stone shade for the others.
  cyl(10, 10, 9, 10, 4, hero === 'sword' ? gold : folds);
  sph(10, 10, 16, 5, stone, 4.5, 4.5);
  if (hero === 'sword') {
    cyl(10, 10, 16, 18, 5, line);
    // Drawn after the dark band around the head, this stone strip interrupts it at the front,
    // between the eye openings.
    box(9, 13, 13, 11, 15.4, 18, stone);
    rod([10, 6, 21], [10, 11, 21.5], 1, pi('#e84142'));
    rod([13, 10, 10], [18, 7, 9], 1.4, stone);
    box(17.4, 6, 8, 18.6, 8, 24, pi('#c9ced6', 'metal'));
    box(15.6, 6, 10, 20, 8, 11, gold);
    rod([6, 11, 10], [4.5, 13, 7], 1.4, stone);
    // Returning here also skips the eyes and mouth below, which are meant for the two uncovered
    // faces.
    return;
  }
  both((x) => stud(x(6), 16, x(8), 17, line));
  stud(9, 13, 11, 14, line);
  if (hero === 'wings') {
    for (const [out, up] of [
      [0.6, 20],
      [1, 16.5],
      [2.4, 13],
    ] as const)
      both((x) => rod([x(7), 6.5, 10], [x(out), 5.5, up], 1.3, up > 15 && up < 18 ? folds : stone, 0.8));
    cyl(10, 10, 22, 23, 4, gold, true);
    both((x) => rod([x(6), 12, 10], [x(9), 14.5, 9], 1.2, stone));
    return;
  }
  cyl(10, 10, 18.5, 20, 5, folds);
  for (let spike = 0; spike < 5; spike++) {
    // The half step spreads five spikes over the upper half circle at 18, 54, 90, 126 and 162
    // degrees. The middle one points straight up, from z 21 to 25.5.
    const angle = ((spike + 0.5) / 5) * Math.PI;
    const [dx, dz] = [Math.cos(angle), Math.sin(angle)];
    rod([10 + dx * 4, 11, 19 + dz * 2], [10 + dx * 7.5, 11, 19.5 + dz * 6], 1, stone, 0.5);
  }
  // The raised arm ends at the point where the torch cone starts, with the neon flame above it.
  rod([13, 10, 10], [18, 6, 15], 1.4, stone);
  cone(18, 6, 15, 3, 1, gold, 1.8);
  sph(18, 6, 19.6, 1.6, pi('#ff9a20', 'neon'), 1.6, 2);
  rod([6, 11, 10], [4.5, 13, 7.5], 1.4, stone);
  box(3, 13, 5, 7, 15, 10, folds);
};
