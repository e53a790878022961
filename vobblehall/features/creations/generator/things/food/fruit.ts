/*
 * Makes builders for round fruit out of a few shape settings. The function fruit returns a builder
 * that remembers its settings, and the exports at the end are calls of it. They share one point
 * test, so a change to the bite, shine, stem or leaf affects all four fruits.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { lighter } from '../../tones.ts';

interface Fruit {
  colours: [string, string, string];
  /** How much it narrows towards the top and the bottom. */
  top?: number;
  /**
   * Left out, both count as 1 and keep the ball; 0.45 shrinks the width to 45 percent at the very
   * bottom.
   */
  foot?: number;
  hasSeeds?: boolean;
}

/**
 * The settings are fixed when the module loads, while serving and colour are chosen again at each
 * build.
 */
function fruit({ colours, top = 1, foot = 1, hasSeeds }: Fruit): Builder {
  return (kit, wish) => {
    const { pi, solid, rod, sph, cyl, vary } = kit;
    const served = vary('whole', 'bitten', 'on a plate');
    const colour = vxC(wish, 0, vary(...colours));
    const [skin, shine, flesh] = [pi(colour), pi(lighter(colour, 0.3)), pi('#fff4d0')];
    if (served === 'on a plate') cyl(10, 10, 0, 1, 9, pi('#f4f4f2'));
    solid((x, y, z) => {
      const up = (z - 10) / 9;
      // For a pear at z 14.5, up is 0.5 and wide is 8.6 * 0.75 = 6.45. Below the middle up is
      // negative, so foot narrows the width in the same way.
      const wide = 8.6 * (up > 0 ? 1 + (top - 1) * up : 1 + (1 - foot) * up);
      if (Math.hypot((x - 10) / wide, (y - 10) / wide, up) > 1) return false;
      // Leaves a dent for the stem, which starts at z 17.
      if (z > 17 && Math.hypot(x - 10, y - 10) < 2) return false;
      if (served === 'bitten') {
        const bite = Math.hypot(x - 17, y - 15, z - 12);
        if (bite < 5) return false;
        // A layer of flesh, one thick, lines the hole of the bite.
        if (bite < 6) return flesh;
      }
      if (
        hasSeeds &&
        (Math.floor(z) + Math.floor((Math.atan2(y - 10, x - 10) / Math.PI) * 7)) % 4 === 0 &&
        Math.floor(z) % 2
      )
        return pi('#ffe08a');
      return Math.hypot(x - 13, y - 17, z - 14) < 2.2 ? shine : skin;
    });
    rod([10, 10, 17], [10.8, 10, 21], 0.8, pi(wish.parts.stem ?? '#6b4426', 'wood'));
    sph(13, 10, 20, 2.6, pi(wish.parts.leaves ?? vxC(wish, 1, '#3dbb5c')), 1.5, 1);
  };
}

export const apple = fruit({ colours: ['#e03131', '#7ac74f', '#ffd23f'] });
export const orange = fruit({ colours: ['#ff9020', '#ffb020', '#f0702a'] });
export const pear = fruit({ colours: ['#b8d84a', '#e0c84a', '#7ac74f'], top: 0.5 });
export const strawberry = fruit({ colours: ['#e8334a', '#ff5f7a', '#c9203a'], foot: 0.45, hasSeeds: true });
