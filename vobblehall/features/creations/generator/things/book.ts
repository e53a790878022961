/*
 * Builds either a pile of four books or one closed book with a sign on its cover, and the pile
 * returns early.
 */
import { vxC } from '../description.ts';
import type { Builder } from '../entry.ts';
import { GOLD } from '../tones.ts';
import { VXNUM, vxHas } from '../words.ts';

export const book: Builder = (kit, wish) => {
  const { pi, box, drawing, sph, vary } = kit;
  const sign = vary('star', 'heart', 'moon');
  const cover = pi(wish.parts.cover ?? vxC(wish, 0, vary('#b3122e', '#2f6fd6', '#2f8f5a')));
  const [pages, gold] = [pi('#fbf3e0'), pi(vxC(wish, 1, GOLD), 'metal')];
  const isCounted = /\d/.test(wish.t) || vxHas(wish.t, Object.keys(VXNUM)) >= 0;
  // Plural words alone mean a pile, but next to a number they don't; pile, stack and stapel count
  // either way.
  if (vxHas(wish.t, ['pile', 'stack', 'stapel', ...(isCounted ? [] : ['books', 'boeken'])]) >= 0) {
    for (const [at, tone] of [cover, pi('#ffc21f'), pi('#3a9ad0'), pi('#2f8f5a')].entries()) {
      // Uneven offsets keep the pile untidy: the books start at x 3, 4, 3, 4 and y 4, 6, 5, 4,
      // each one 5 higher than the last.
      const [x, y, z] = [3 + (at % 2), 4 + ((at * 2) % 3), at * 5];
      box(x, y, z, x + 13, y + 11, z + 5, tone);
      box(x + 1, y + 10, z + 1, x + 13, y + 11, z + 4, pages);
      box(x + 12, y, z + 1, x + 13, y + 11, z + 4, pages);
    }
    return;
  }
  box(3, 7, 0, 17, 8, 23, cover);
  box(3, 13, 0, 17, 14, 23, cover);
  box(3, 7, 0, 4, 14, 23, cover);
  box(4, 8, 1, 16, 13, 22, pages);
  for (const z of [2, 20]) box(3, 13, z, 17, 14.4, z + 1, gold);
  drawing(SIGNS[sign], 6, 8, [14, 15], { g: gold });
  box(9, 12, 22, 11, 13, 24, pi('#e84142'));
  sph(10, 12.5, 24, 0.9, pi('#e84142'));
};

/**
 * The keys must match the words given to vary. The table can stand below the builder because it is
 * read only when a book is built.
 */
const SIGNS = {
  star: ['...gg...', '...gg...', 'gggggggg', '.gggggg.', '.gggggg.', '.gg..gg.'],
  heart: ['.gg..gg.', 'gggggggg', 'gggggggg', '.gggggg.', '..gggg..', '...gg...'],
  moon: ['..gggg..', '.ggg....', 'ggg.....', 'ggg.....', '.ggg..g.', '..gggg..'],
};
