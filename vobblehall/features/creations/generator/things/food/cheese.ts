/*
 * Carves a wedge of cheese with round holes on a wooden board, and may add a mouse or two
 * tomatoes.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { BLACK, darker } from '../../tones.ts';

/** The positions and radii of the holes. */
const HOLES = [
  [7, 16, 5, 2],
  [13, 16, 9, 2.4],
  [15, 16, 3.6, 1.6],
  [13, 11, 13, 2.2],
  [17, 6, 13, 1.6],
  [8, 14.6, 13, 1.4],
] as const;

export const cheese: Builder = (kit, wish) => {
  const { pi, cyl, sph, solid, rod, vary } = kit;
  const guest = vary('nobody', 'mouse', 'tomatoes');
  const colour = vxC(wish, 0, '#ffcf3f');
  const [body, hole] = [pi(colour), pi(darker(colour, 0.22))];
  const rind = pi(vxC(wish, 1, vary('#e8622a', '#d0312f', '#f4e3b0')));
  cyl(10, 10, 0, 1, 9.9, pi('#b5804a', 'wood'));
  // The slanted side runs from x 19, y 2 to x 1, y 16, where the two fractions add up to exactly
  // 1.
  solid((x, y, z) => {
    // A wedge that points to the left.
    if (x > 19 || y > 16 || z < 1 || z > 13 || (19 - x) / 18 + (16 - y) / 14 > 1) return false;
    // The distance to the nearest hole's surface, negative inside a hole. A point 2.5 from the
    // first centre, whose radius is 2, gives 0.5; below 0.8 it gets the darker colour of a hole's
    // wall.
    const hollow = Math.min(...HOLES.map(([a, b, c, r]) => Math.hypot(x - a, y - b, z - c) - r));
    if (hollow < 0) return false;
    // Tested after the holes, so the hole at x 17 also breaks through the rind.
    if (x > 18) return rind;
    return hollow < 0.8 ? hole : body;
  });
  if (guest === 'mouse') {
    const fur = pi('#a9adb5');
    sph(14, 7, 15, 2.8, fur, 3.4, 2.4);
    sph(14, 10, 16, 2, fur);
    for (const x of [12, 16]) sph(x, 9, 18, 1.4, pi('#ffb3c7'), 0.8);
    for (const x of [13, 14.6]) kit.box(x, 11, 16, x + 0.6, 12, 17, pi(BLACK));
    rod([14, 4, 14], [17, 3, 16], 0.6, pi('#ffb3c7'));
  }
  if (guest === 'tomatoes') for (const x of [4, 7.4]) sph(x, 17, 2.4, 1.6, pi('#e03131'));
};
