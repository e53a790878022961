/*
 * Hollows out a block of wood, fills four shelves with books of random size and colour, and puts a
 * plant, a globe or a cat on top. The clearing has to come before the back and the books, or it
 * would remove them.
 */
import { timber, vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { BLACK, darker } from '../../tones.ts';

const BOOKS = ['#e84142', '#3a6df0', '#3ddc84', '#ffd23f', '#8a5cf6', '#ff8a3d', '#1d2a5c', '#f4f4f2'];

export const bookshelf: Builder = (kit, wish) => {
  const { pi, box, sph, vary, R } = kit;
  const top = vary('plant', 'globe', 'cat');
  const colour = vxC(wish, 0, vary('#8b5a2b', '#f4f4f2', '#5b3a26'));
  const [wood, back] = [pi(colour, timber(wish, colour)), pi(darker(colour, 0.35), timber(wish, colour))];
  box(1, 5, 0, 19, 14, 22, wood);
  box(3, 9, 1, 17, 14, 21, 0);
  box(3, 8, 1, 17, 9, 21, back);
  const named = wish.parts.book ?? wish.cols[1] ?? wish.acc;
  // Shelves are 5 apart with a plank of 1 between them, so a book of the greatest height, 4, just
  // fits.
  for (const z of [1, 6, 11, 16]) {
    if (z > 1) box(2, 8, z - 1, 18, 14, z, wood);
    // The body moves x on by the width of the book. One of width 2 at x 16 is cut off at 17, and x
    // 18 then ends the row.
    for (let x = 3; x < 17; ) {
      const wide = R() < 0.35 ? 2 : 1;
      const tall = 3 + Math.round(R());
      const colours = named ? [named] : BOOKS;
      // Skips about 8 percent of the books, which leaves gaps, as x still moves on.
      if (R() > 0.08)
        box(
          x,
          9,
          z,
          Math.min(17, x + wide),
          13,
          z + tall,
          pi(colours[Math.floor(R() * colours.length)] as string),
        );
      x += wide;
    }
  }
  if (top === 'globe') {
    box(12, 8, 22, 16, 11, 23, pi(BLACK));
    sph(14, 9.5, 25, 2, pi('#3a9bdc'));
  } else if (top === 'cat') {
    sph(9, 9.5, 23, 4, pi('#ff9f43'), 2, 1.5);
    sph(13, 10, 24, 1.6, pi('#ff9f43'));
  } else {
    box(4, 8, 22, 7, 11, 24, pi('#d9774a'));
    for (const [x, z] of [
      [4, 25],
      [7, 25],
      [5.5, 26],
    ] as const)
      sph(x, 9.5, z, 1.4, pi('#2f9e4f'));
  }
};
