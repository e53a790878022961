/*
 * Builds a bottle with a neck, a cap and a paper band bearing a small sign, coloured by the drink
 * that the wish's text mentions.
 */
import { vxC, vxM } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { GOLD, lighter } from '../../tones.ts';
import { vxHas } from '../../words.ts';

const DRINKS: [words: string[], colour: string][] = [
  [['water'], '#9fd8f5'],
  [['milk', 'melk', 'baby'], '#f4f4f2'],
  [['ketchup'], '#e84142'],
  [['cola', 'coke'], '#4a2418'],
];

export const bottle: Builder = (kit, wish) => {
  const { pi, cyl, cone, print, repaint, vary } = kit;
  // The first matching entry wins, so the order of the table decides when a text mentions two
  // drinks. Without a match own stays undefined and a varied colour steps in.
  const [, own] = DRINKS.find(([words]) => vxHas(wish.t, words) >= 0) ?? [];
  const found = vary('grapes', 'star', 'heart');
  // Grapes are left to bottles without a known drink; water, for instance, gets the star instead.
  const sign = own && found === 'grapes' ? 'star' : found;
  const colour = vxC(wish, 0, own ?? vary('#2f7a45', '#3a9ad0', '#8f1d22'));
  const [glass, cap] = [pi(colour, vxM(wish)), pi(vxC(wish, 1, GOLD))];
  const paper = pi(wish.parts.label ?? '#fff4dc');
  cyl(10, 10, 0, 14, 5, glass);
  cone(10, 10, 14, 4, 5, glass, 2);
  cyl(10, 10, 18, 23, 2, glass);
  cyl(10, 10, 22, 26, 2, cap);
  repaint(glass, (_, __, z) => z > 3 && z < 11 && paper);
  print(SIGNS[sign], 8, 5, { s: pi(wish.parts.label ? lighter(wish.parts.label, 0.7) : '#8a3fb0') });
};

/**
 * Declared below its reader, which works as long as bottle is called after the module has finished
 * loading.
 */
const SIGNS = {
  grapes: ['ssss', 'ssss', '.ss.', '.ss.'],
  star: ['.ss.', 'ssss', 'ssss', 's..s'],
  heart: ['s..s', 'ssss', 'ssss', '.ss.'],
};
