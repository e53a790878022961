/*
 * Builds a coin on a plinth, with a thick rim around a thinner, darker field that carries the
 * sign.
 */
import { vxC, vxM } from '../description.ts';
import type { Builder } from '../entry.ts';
import { darker, GOLD } from '../tones.ts';
import { plinth } from './plinth.ts';

export const coin: Builder = (kit, wish) => {
  const { pi, solid, drawing, vary } = kit;
  const face = vary('k', 'star', 'crown');
  const colour = vxC(wish, 0, GOLD);
  const material = vxM(wish, colour === GOLD ? 'gold' : 'metal');
  const [metal, rim] = [pi(colour, material), pi(darker(colour, 0.28), 'metal')];
  plinth(kit, wish.parts.base ?? '#2a2d35', 5);
  solid((x, y, z) => {
    const far = Math.hypot(x - 10, z - 13);
    if (far > 10 || Math.abs(y - 10) > 2) return false;
    // At distance 9 the full thickness is metal. At distance 5 a point with y 10.5 belongs to the
    // field and one with y 11.5 stays empty, which sinks the face on both sides.
    return far > 8.2 ? metal : Math.abs(y - 10) < 1.1 && rim;
  });
  drawing(COINS[face], 5, 9, [9, 12], { k: metal });
};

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
