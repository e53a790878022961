/*
 * Builds a five-pointed star on a metal rod, plain or with a face above a plinth, or rising out of
 * a cloud. The star is one solid that works out, for the direction of each point, how far the
 * outline reaches, and uses that for its edge colour and its thickness.
 */
import { metal, vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { BLACK, darker, GOLD } from '../../tones.ts';
import { plinth } from '../plinth.ts';

export const star: Builder = (kit, wish) => {
  const { pi, vary, solid, cyl, both, stud } = kit;
  const mood = vary('plain', 'face', 'cloud');
  const colour = vxC(wish, 0, vary(GOLD, '#c9ced6', '#4db8ff'));
  const material = metal(wish, colour);
  if (mood === 'cloud') for (const [x, y, r] of CLOUD) kit.sph(x, y, 3, r, pi('#f7fbff'), r, r * 0.8);
  else plinth(kit, wish.parts.base ?? vxC(wish, 1, '#2a2d35'), 4);
  cyl(10, 10, 3, 11, 1, pi(wish.parts.base ?? vxC(wish, 1, '#c9ced6'), 'metal'));
  const [body, edge] = [pi(colour, material), pi(darker(colour, 0.15), material)];
  solid((x, y, z) => {
    const [dx, dz] = [x - 10, z - 14.8];
    // The angle is counted from straight up in steps of 36 degrees and wrapped to 0 up to 2, so 0
    // is a tip and 1 a notch. Adding 2 before the second remainder is needed because % keeps the
    // sign of negative angles.
    const turn = (((Math.atan2(dx, dz) / (Math.PI / 5)) % 2) + 2) % 2;
    const share = turn < 1 ? turn : 2 - turn;
    // The distance to the straight edge between a tip and a notch.
    const [far, near] = [11, 5.2];
    // This gives 11 at share 0 and 5.2 at share 1, with the straight line between those two
    // corners for the shares in between.
    const reach =
      (far * near * Math.sin(Math.PI / 5)) /
      (far * Math.sin((share * Math.PI) / 5) + near * Math.sin(((1 - share) * Math.PI) / 5));
    // The half thickness falls from 3.2 at the centre to 1 at the outline, so the star swells in
    // the middle.
    const depth = 2.2 * (1 - Math.hypot(dx, dz) / reach) + 1;
    return (
      Math.abs(y - 10) <= depth &&
      Math.hypot(dx, dz) <= reach &&
      (Math.hypot(dx, dz) > reach - 0.8 ? edge : body)
    );
  });
  if (mood === 'face') {
    both((x) => stud(x(7.5), 14, x(9), 17, pi(BLACK)));
    stud(9, 12, 11, 13, pi(BLACK));
  }
};

/**
 * Each entry is x, y and radius; the puffs share height 3 and are flattened to 0.8 of their
 * radius.
 */
const CLOUD = [
  [10, 10, 4],
  [5, 11, 3.5],
  [15, 9, 3.5],
  [8, 14, 3],
  [13, 14, 3],
] as const;
