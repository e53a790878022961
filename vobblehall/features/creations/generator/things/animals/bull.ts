/*
 * Builds a bull statue on a stone slab, in gold unless another colour is wished. The stance acts
 * through two values: the height of the head and whether one foreleg is lifted. Charging needs
 * nothing of its own, being a low head with all hooves down.
 */
import { metal, vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { BLACK, GOLD } from '../../tones.ts';

export const bull: Builder = (kit, wish) => {
  const { pi, sph, rod, box, stud, both, vary } = kit;
  const stance = vary('charges', 'stands', 'paws');
  const colour = vxC(wish, 0, GOLD);
  const hide = pi(colour, metal(wish, colour));
  const [horns, black] = [pi(wish.parts.horns ?? '#fff4dc'), pi(BLACK)];
  // Added to every z of the head, snout, horns and eyes so that they move as one; the head centre
  // is at 14 standing, else 11.
  const low = stance === 'stands' ? 3 : 0;

  box(3, 0, 0, 17, 20, 2, pi(wish.parts.base ?? vxC(wish, 1, '#3b3f48'), 'stone'));
  both((x) => {
    rod([x(7), 3.5, 9], [x(7), 2.5, 3], 2, hide, 1.5);
    const isRaised = stance === 'paws' && x(0) > 0;
    rod([x(6.5), 11.5, 10], [x(6.5), isRaised ? 14 : 12, isRaised ? 6 : 3], 2, hide, 1.5);
    if (isRaised) rod([x(6.5), 14, 6], [x(6.5), 12.5, 4.5], 1.5, hide);
  });
  sph(10, 5, 11.5, 4.5, hide, 5, 4.5);
  sph(10, 11, 13, 5.5, hide, 5, 5.5);
  sph(10, 16, 11 + low, 3.5, hide, 3, 3.5);
  box(8, 17, 7 + low, 12, 20, 10 + low, hide);
  both((x) => {
    rod([x(7), 15.5, 13 + low], [x(3.5), 16, 13.5 + low], 1, horns);
    rod([x(3), 16, 13.5 + low], [x(2.5), 17.5, 17 + low], 1, horns);
    stud(x(7), 12 + low, x(8), 13 + low, pi(wish.parts.eyes ?? BLACK));
    box(x(8), 19, 8 + low, x(9), 20, 9 + low, black);
  });
  rod([10, 1, 13], [10, 1, 18], 1, hide);
  rod([10, 1, 18], [13, 1, 20], 1, hide, 1.5);
};
