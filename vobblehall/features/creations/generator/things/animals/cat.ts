/*
 * Builds a voxel cat from a wish: the colours are settled first, then body, tail and head are laid
 * down through the kit, stripes are painted on, and clothes come last. A colour named for a part
 * wins over the general one, and a default fills the gap.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { BLACK, darker } from '../../tones.ts';
import { mentions, PARTS, vxHas } from '../../words.ts';
import { wear } from '../clothes.ts';

export const cat: Builder = (kit, wish) => {
  const { pi, sph, rod, box, front, stud, both, vary } = kit;
  const tail = vary('up', 'round', 'aside');
  const isStriped = vxHas(wish.t, PARTS.stripes) >= 0;
  const colour = vxC(wish, 0, vary('#ff9f43', '#8b919b', '#2b2c33'));
  const [fur, stripes] = [
    pi(colour),
    pi(isStriped ? vxC(wish, 1, darker(colour, 0.4)) : darker(colour, 0.25)),
  ];
  // On a striped cat the second colour goes to the stripes, so the chest stays white; otherwise
  // the chest gets it.
  const [chest, eyes, black] = [
    pi(isStriped ? '#ffffff' : vxC(wish, 1, '#ffffff')),
    pi(wish.parts.eyes ?? '#2bd96b'),
    pi(BLACK),
  ];
  const pink = pi(wish.parts.nose ?? '#ff8fb0');
  const [ears, end] = [pi(wish.parts.ears ?? colour), pi(wish.parts.tail ?? colour)];

  sph(10, 7, 6, 5, fur, 6, 6);
  rod([10, 9, 7], [10, 10, 11], 3.5, fur);
  front(8, 4, 12, 11, chest);
  both((x) => {
    rod([x(6), 8, 2], [x(5.5), 11, 1.5], 2, fur, 1.5);
    rod([x(8.5), 12, 8], [x(8.5), 13.5, 1], 1.5, fur);
    box(x(7), 12, 0, x(10), 16, 2, chest);
  });
  if (tail === 'up') {
    rod([12, 2, 2], [17, 3, 4], 1.5, end);
    rod([17, 3, 4], [18, 3, 12], 1.5, end, 1);
    sph(18, 3, 13, 1.5, chest);
  } else {
    // From the bend at x 17, a round tail curls forward to y 15, while the other one ends at x
    // 18.5 and y 9.
    rod([13, 3, 1.5], [17, tail === 'round' ? 9 : 3, 1.5], 1.5, end);
    rod(
      [17, tail === 'round' ? 9 : 3, 1.5],
      [tail === 'round' ? 14 : 18.5, tail === 'round' ? 15 : 9, 1.5],
      1.5,
      end,
    );
  }
  sph(10, 10, 16, 6.5, fur, 5.5, 5.5);
  both((x) => {
    for (let up = 0; up < 5; up++) box(x(3.5 + up * 0.5), 8, 19 + up, x(8 - up * 0.8), 11, 20 + up, ears);
    box(x(5), 10, 20, x(6.5), 11.5, 22, pink);
    stud(x(6), 15, x(9), 18, eyes);
    front(x(7), 15, x(8), 18, black);
  });
  for (const z of [19, 20]) front(9, z, 11, z + 1, stripes);
  sph(10, 14.5, 13.5, 2.5, chest, 2, 1.5);
  box(9, 16, 14, 11, 17, 15, pink);
  // The stripes slant because y and z are added: a sum of 5 leaves 1 and is striped, a sum of 6
  // leaves 2 and keeps the fur.
  if (isStriped) kit.repaint(fur, (_, y, z) => (y + z) % 4 < 1.5 && stripes);
  if (mentions(wish.t, 'collar')) kit.cyl(10, 10, 10, 12, 4.5, pi(wish.parts.collar ?? '#e84142'));
  wear(kit, wish, { y: 10, top: 20.5, wide: 3.5, neck: 11 });
};
