/*
 * Builds a two-handled cup on a base, left empty or holding a football or a star. The cup is built
 * solid from the stem upwards and then hollowed, so the prize has to be drawn after the hollow or
 * it would be cut away.
 */
import { metal, vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { BLACK, darker, GOLD } from '../../tones.ts';

export const trophy: Builder = (kit, wish) => {
  const { pi, box, cyl, cone, rod, sph, both, drawing, vary } = kit;
  const prize = vary('cup', 'ball', 'star');
  const colour = vxC(wish, 0, vary(GOLD, '#c9ced6', '#c98d55'));
  const cup = pi(colour, metal(wish, colour));
  const base = pi(wish.parts.base ?? vxC(wish, 1, '#2a2d35'), 'stone');
  box(5, 5, 0, 15, 15, 4, base);
  box(6, 6, 4, 14, 14, 5, cup);
  box(7, 15, 1, 13, 16, 3, cup);
  cone(10, 10, 5, 3, 3, cup, 1.2);
  cyl(10, 10, 8, 11, 1, cup);
  cone(10, 10, 11, 7, 2.5, cup, 6.5);
  cyl(10, 10, 18, 24, 7, cup);
  cyl(10, 10, 24, 25, 8, cup);
  // Fill 0 empties the cup to a wall 1.5 thick. When kit.cell is above 1.5, just the top unit is
  // cleared and the rest stays solid.
  cyl(10, 10, kit.cell > 1.5 ? 24 : 19, 25, 5.5, 0);
  cyl(10, 10, 18, 19, 5.5, pi(darker(colour, 0.35), 'metal'));
  // Each handle is three rods joined end to end: out from the rim, down the side and back to the
  // bowl.
  both((x) => {
    rod([x(3.5), 10, 22], [x(1), 10, 22], 1, cup);
    rod([x(1), 10, 22], [x(1), 10, 17], 1, cup);
    rod([x(1), 10, 17], [x(5), 10, 15], 1, cup);
  });
  if (prize === 'ball') {
    sph(10, 10, 22, 4.5, pi('#f4f4f2'));
    for (const [x, y, z] of [
      [10, 14, 24],
      [14, 10, 24],
      [13, 13, 21],
      [10, 10, 26],
      [7, 12, 25],
    ] as const)
      sph(x, y, z, 1, pi(BLACK));
  }
  if (prize === 'star') drawing(STAR, 5, 18, [9, 12], { s: pi(wish.parts.star ?? '#ff4d6d') });
};

/**
 * Ten columns wide, so starting at x 5 centres the star on the cup.
 */
const STAR = [
  '....ss....',
  '....ss....',
  'ssssssssss',
  '.ssssssss.',
  '..ssssss..',
  '..ssssss..',
  '.sss..sss.',
  '.ss....ss.',
];
