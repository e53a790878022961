/*
 * Builds a glass on a stem, with its drink coloured by words in the wish, and may lay grapes or
 * cheese beside it.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { vxHas } from '../../words.ts';

const DRINKS: [words: string[], colour: string][] = [
  [['milk', 'melk'], '#fbfaf6'],
  [['water'], '#8fd4f7'],
  [['juice', 'sap'], '#ff9f1f'],
  [['beer', 'bier', 'champagne'], '#f2c94a'],
];

export const glass: Builder = (kit, wish) => {
  const { pi, cyl, sph, solid, vary } = kit;
  const wine = vary('#a3193a', '#f2d98a', '#ff9db0');
  const entry = DRINKS.find(([words]) => vxHas(wish.t, words) >= 0);
  const drink = pi(vxC(wish, 0, entry?.[1] ?? wine));
  const [clear, foot] = [pi('#dff3fb', 'glass'), pi(vxC(wish, 1, '#cfe6f2'))];
  const served = vary('alone', 'grapes', 'cheese');
  cyl(10, 10, 0, 1, 6, foot);
  cyl(10, 10, 1, 9, 1, foot);
  solid((x, y, z) => {
    // The bowl closes quickly below z 15 but hardly narrows above it: at the rim, z 25, up is 0.5
    // and the radius still 6.06.
    const up = (z - 15) / (z > 15 ? 20 : 6.6);
    const far = Math.hypot(x - 10, y - 10);
    // Below z 8.4 up passes -1. Without the max the root would be NaN, far > wide would be false,
    // and drink would fill the space around the stem.
    const wide = 7 * Math.sqrt(Math.max(0, 1 - up * up));
    if (z > 25 || far > wide) return false;
    // Above the drink, just a wall of 1.1 remains.
    return z < 19 ? drink : far > wide - 1.1 && clear;
  });
  if (served === 'grapes')
    for (const [x, y, z] of [
      [16, 15, 1.4],
      [14, 17, 1.4],
      [17, 17, 1.4],
      [15.6, 16.2, 3.4],
    ] as const)
      sph(x, y, z, 1.4, pi('#7a3fb0'));
  if (served === 'cheese') kit.box(13, 14, 0, 18, 18, 3, pi('#ffcf3f'));
};
