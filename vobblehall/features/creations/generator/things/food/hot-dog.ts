/*
 * Lays a sausage in a bun of three rods on a small stand, with a wavy line of sauce along it.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';

export const hotDog: Builder = (kit, wish) => {
  const { pi, rod, sph, cyl, both, box, vary } = kit;
  const extra = vary('mustard', 'ketchup', 'pickles');
  const [bread, sausage] = [pi(vxC(wish, 0, '#e0a050')), pi('#b8452f')];
  const sauce = pi(vxC(wish, 1, { mustard: '#ffd23f', ketchup: '#e03131', pickles: '#ffd23f' }[extra]));
  cyl(10, 10, 0, 3, 4, pi('#8b5a2b', 'wood'));
  box(1, 3, 3, 19, 17, 4, pi('#f4f4f2'));
  rod([4, 10, 6.4], [16, 10, 6.4], 2.6, bread);
  for (const y of [7, 13]) rod([3.6, y, 8], [16.4, y, 8], 2.6, bread);
  rod([2, 10, 10], [18, 10, 10], 2.2, sausage);
  // Fourteen balls of radius 0.9 at steps of 1 overlap into one line, which swings 1.3 to either
  // side of y 10.
  for (let x = 3; x < 17; x++) sph(x + 0.5, 10 + Math.sin(x * 1.1) * 1.3, 12, 0.9, sauce);
  if (extra === 'pickles') both((x) => sph(x(6), 12, 11.4, 1.2, pi('#5fa83a')));
};
