/*
 * Builds a bench from iron side frames and wooden planks, then puts a bird, a book or flowers on
 * the seat.
 */
import { timber, vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { darker } from '../../tones.ts';

export const bench: Builder = (kit, wish) => {
  const { pi, box, sph, rod, both, vary } = kit;
  const nearby = vary('bird', 'book', 'flowers');
  const colour = vxC(wish, 0, vary('#b9793f', '#3f8f5a', '#f4f4f2'));
  // Both calls of timber get the undarkened colour, so the darker plank does not end up with
  // another material.
  const [wood, gap] = [pi(colour, timber(wish, colour)), pi(darker(colour, 0.2), timber(wish, colour))];
  const iron = pi(wish.parts.legs ?? vxC(wish, 1, '#2a2d35'), 'metal');
  both((x) => {
    box(x(2), 5, 0, x(3), 7, 17, iron);
    box(x(2), 13, 0, x(3), 15, 10, iron);
    box(x(2), 5, 10, x(3), 15, 11, iron);
  });
  // The planks touch, covering y 6 to 15, so the darker middle one is what tells them apart.
  for (const [index, y] of [6, 9, 12].entries()) box(0, y, 6, 20, y + 3, 7.6, index % 2 ? gap : wood);
  // These are 2 high and start 3 apart, which leaves gaps at 12 and 15.
  for (const [index, z] of [10, 13, 16].entries()) box(0, 4, z, 20, 5, z + 2, index % 2 ? gap : wood);
  if (nearby === 'bird') {
    const down = pi('#4db8ff');
    sph(15, 11, 10, 2, down, 2.4);
    sph(15, 12.6, 12.4, 1.6, down);
    rod([15, 14, 12.2], [15, 15, 12], 0.7, pi('#ff9f2a'));
  }
  if (nearby === 'book') box(13, 9, 8, 17, 13, 9, pi('#e84142'));
  if (nearby === 'flowers')
    for (const x of [12, 14, 16]) sph(x, 11, 9, 1.4, pi(x === 14 ? '#ffd23f' : '#ff5fa2'));
};
