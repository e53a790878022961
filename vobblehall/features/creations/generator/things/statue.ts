/*
 * Builds a stone figure on a stepped plinth, holding up a torch or a sword or spreading wings.
 * Plinth, robe, body and head are common to all three, and the hero value then decides the limbs
 * and props. The winged figure leaves the builder early, so the code after it belongs to the torch
 * and sword.
 */
import { vxC, vxM } from '../description.ts';
import type { Builder } from '../entry.ts';
import { darker, GOLD } from '../tones.ts';

export const statue: Builder = (kit, wish) => {
  const { pi, box, rod, sph, cone, cyl, both, vary } = kit;
  const hero = vary('torch', 'wings', 'sword');
  const colour = vxC(wish, 0, vary('#d6d2c6', '#6fae9a', '#c98d55'));
  const [stone, folds] = [pi(colour, vxM(wish, 'stone')), pi(darker(colour, 0.15), vxM(wish, 'stone'))];
  const [plinth, gold] = [pi(wish.parts.base ?? vxC(wish, 1, '#4a4f5a'), 'stone'), pi(GOLD, 'gold')];
  box(4, 4, 0, 16, 16, 2, plinth);
  box(5, 5, 2, 15, 15, 6, plinth);
  box(7, 15, 3, 13, 15.6, 5, gold);
  cone(10, 10, 6, 8, 4, stone, 2.4);
  for (const x of [7, 9, 11]) kit.front(x, 6, x + 1, 10, folds);
  box(7, 8, 13, 13, 12, 17, stone);
  box(7, 8, 13, 13, 12, 14, folds);
  sph(10, 10, 20, 2, stone, 2, 2.4);
  cyl(10, 10, 17, 18, 1, stone);
  // The headpiece is gold for the torch bearer and takes the darker robe shade for the other two.
  cyl(10, 10, 21, 22, 2.4, hero === 'torch' ? gold : folds);
  if (hero === 'wings') {
    // Each pass starts a feather one lower and drops its tip by three: feather 0 runs from z 16 up
    // to 22, feather 3 lies level at 13. Odd feathers use the darker shade so that neighbours stay
    // distinct.
    for (let feather = 0; feather < 4; feather++)
      both((x) =>
        rod(
          [x(8), 7.5, 16 - feather],
          [x(1.5 + feather), 6.5, 22 - feather * 3],
          1,
          feather % 2 ? folds : stone,
          0.6,
        ),
      );
    both((x) => rod([x(7), 11, 16], [x(9), 14, 13], 1, stone));
    // Without this return the winged figure would also get the raised arm and a sword.
    return;
  }
  // The raised arm ends at x 16, z 21, which is where the torch cone begins and where the sword's
  // crossbar sits.
  rod([13.5, 10, 16], [16, 10, 21], 1, stone);
  if (hero === 'torch') {
    rod([6.5, 10, 16], [6, 12.5, 12], 1, stone);
    box(4.5, 12, 10, 8, 13.6, 14, folds);
    cone(16, 10, 21, 2, 1, gold, 1.6);
    sph(16, 10, 24.4, 1.5, pi('#ff9a20', 'neon'), 1.5, 2);
  } else {
    rod([6.5, 10, 16], [5, 12, 12], 1, stone);
    rod([16, 10, 20], [17, 10, 26], 0.7, gold);
    box(14.6, 9.4, 21, 18.4, 10.6, 22, gold);
  }
};
