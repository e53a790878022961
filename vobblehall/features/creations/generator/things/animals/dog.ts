/*
 * Builds a dog, dresses it, and then adds a bowl, a ball or a lead in front.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { BLACK, darker, lighter } from '../../tones.ts';
import { wear } from '../clothes.ts';

export const dog: Builder = (kit, wish) => {
  const { pi, sph, rod, box, cyl, front, stud, both, vary } = kit;
  const extra = vary('dinner', 'a walk', 'the ball');
  // The default colour is an argument, so vary runs even when the wish brings its own colour.
  const colour = vxC(wish, 0, vary('#c48a52', '#f1e3cf', '#5b3a26'));
  const light = wish.cols[1] ?? lighter(colour, 0.75);
  const [fur, ears] = [pi(colour), pi(wish.parts.ears ?? darker(colour, 0.35))];
  // The collar is drawn on every dog, and takes the wished collar colour, then acc, then red.
  const [chest, collar] = [pi(light), pi(wish.parts.collar ?? wish.acc ?? '#e84142')];

  sph(10, 7, 5, 5, fur, 6, 5);
  rod([10, 8, 6], [10, 10, 11], 4, fur);
  front(8, 3, 12, 11, chest);
  both((x) => {
    rod([x(5.5), 7, 2.5], [x(5), 11, 1.5], 2.5, fur, 1.5);
    rod([x(8), 12, 8], [x(8), 13, 1], 1.5, fur);
    box(x(6.5), 12, 0, x(9.5), 15.5, 2, chest);
  });
  rod([10, 2, 3], [14, 1.5, 7], 1.5, pi(wish.parts.tail ?? colour), 1);
  cyl(10, 10, 11, 13, 4, collar);
  sph(10, 10, 18, 6, fur, 6, 6);
  sph(10, 15.5, 15.5, 3, chest, 3.5, 2.5);
  front(9, 18, 11, 23, chest);
  box(8.5, 18, 16, 11.5, 19.5, 18, pi(wish.parts.nose ?? BLACK));
  box(9, 16, 12, 11, 18, 14, pi('#ff7a90'));
  both((x) => {
    rod([x(4), 9.5, 21.5], [x(2.5), 10, 15.5], 2, ears);
    stud(x(5.5), 18, x(7.5), 20.5, pi(wish.parts.eyes ?? BLACK));
  });
  // A scarf here covers heights 10.5 to 12.5 with radius 5, so it wraps around the collar, which
  // has radius 4 and spans 11 to 13.
  wear(kit, wish, { y: 10, top: 22.5, wide: 4, neck: 11.5 });
  if (extra === 'dinner') {
    cyl(10, 17, 0, 2, 3, pi('#3a6df0'));
    cyl(10, 17, 2, 3, 2, pi('#7a4a2c'));
  } else if (extra === 'the ball') sph(10, 17.5, 2, 2, pi('#c8f03c'));
  else rod([10, 17, 12.5], [17, 17, 4], 1, collar);
};
