/*
 * Builds a large coin standing upright on a plinth, with a letter k, a star or a crown raised in
 * its middle. The disc is drawn first and the motif is laid over its recessed centre.
 */
import { metal, vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { darker, GOLD } from '../../tones.ts';
import { plinth } from '../plinth.ts';

export const coin: Builder = (kit, wish) => {
  const { pi, solid, drawing, vary } = kit;
  const motif = vary('k', 'star', 'crown');
  const colour = vxC(wish, 0, GOLD);
  const [face, rim] = [pi(colour, metal(wish, colour)), pi(darker(colour, 0.28), 'metal')];
  plinth(kit, wish.parts.base ?? vxC(wish, 1, '#2a2d35'), 5);
  // Beyond 8.2 from the centre the disc is 4 thick and uses face; inside that it is 2.2 thick and
  // uses the darker rim, so the border stands proud.
  solid((x, y, z) => {
    const far = Math.hypot(x - 10, z - 13);
    if (far > 10 || Math.abs(y - 10) > 2) return false;
    return far > 8.2 ? face : Math.abs(y - 10) < 1.1 && rim;
  });
  drawing(COINS[motif], 5, 9, [9, 12], { k: face });
};

/**
 * Rows are ten characters wide, so a motif drawn from x 5 is centred on x 10. The table is read
 * when coin runs, by which time the module has been evaluated.
 */
const COINS = {
  k: [
    'kk....kk..',
    'kk...kk...',
    'kk..kk....',
    'kkkkk.....',
    'kkkkk.....',
    'kk..kk....',
    'kk...kk...',
    'kk....kk..',
  ],
  star: [
    '....kk....',
    '....kk....',
    'kkkkkkkkkk',
    '.kkkkkkkk.',
    '..kkkkkk..',
    '..kkkkkk..',
    '.kkk..kkk.',
    '.kk....kk.',
  ],
  crown: ['k...kk...k', 'kk..kk..kk', 'kkkkkkkkkk', 'kkkkkkkkkk', '.kkkkkkkk.', '..........', '.kkkkkkkk.'],
};
