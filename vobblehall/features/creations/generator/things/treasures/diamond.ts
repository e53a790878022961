/*
 * Builds a cut gem on a pillow, a short column or an upright gold-coloured ring. The stand decides
 * where the gem starts and how wide it is, and one solid then shapes the gem and shades its
 * facets. Three tones of one colour stand in for light falling on the faces.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { darker, GOLD, lighter } from '../../tones.ts';

export const diamond: Builder = (kit, wish) => {
  const { pi, box, cyl, solid, vary, both } = kit;
  const stand = vary('pillow', 'column', 'ring');
  const colour = vxC(wish, 0, vary('#5fc8ff', '#ff7ab8', '#5fe0a0'));
  const facets = [lighter(colour, 0.35), colour, darker(colour, 0.2)].map((tone) => pi(tone, 'metal'));
  const base = wish.parts.base ?? vxC(wish, 1, GOLD);
  // The gold material goes with the exact GOLD tone; another base colour gets plain metal.
  const gold = pi(base, base === GOLD ? 'gold' : 'metal');
  const pillow = pi(wish.parts.pillows ?? wish.parts.base ?? vxC(wish, 1, '#8a5cf6'));
  const column = pi(wish.parts.base ?? '#efe8da', 'stone');
  // The ring's top reaches z 13, so starting the gem at 11 sinks its point into the metal instead
  // of resting it on a curve.
  const foot = stand === 'ring' ? 11 : 6;
  if (stand === 'pillow') {
    box(4, 4, 0, 16, 16, 4, pillow);
    box(3, 3, 1, 17, 17, 3, pillow);
    both((x) => [3.5, 16.5].map((y) => kit.sph(x(3.5), y, 2, 1, gold)));
  } else if (stand === 'column') {
    box(5, 5, 0, 15, 15, 2, column);
    cyl(10, 10, 2, 5, 3, column);
    box(6, 6, 5, 14, 14, 6, gold);
  } else
    solid((x, y, z) => {
      const far = Math.hypot(x - 10, z - 6.5);
      return Math.abs(y - 10) < 1.6 && far < 6.5 && far > 4.4 && gold;
    });
  const wide = stand === 'ring' ? 7 : 9;
  const girdle = foot + wide * 0.95;
  solid((x, y, z) => {
    if (z < foot) return false;
    // On the pillow, foot is 6 and girdle 14.55, so reach grows from about 0.94 at the foot to 9
    // at the girdle. Above it reach shrinks by 0.9 per unit. The added 1 keeps the point from
    // starting at zero width.
    const reach = z < girdle ? (wide * (z - foot + 1)) / (girdle - foot + 1) : wide - (z - girdle) * 0.9;
    const [dx, dy] = [Math.abs(x - 10), Math.abs(y - 10)];
    // Mixing the straight and diagonal distances gives an octagonal outline: the corner at dx 7,
    // dy 7 counts as 10.08 and falls outside a reach of 9.
    const far = Math.max(dx, dy, (dx + dy) * 0.72);
    if (far > reach || z > girdle + 4) return false;
    if (z > girdle + 3) return facets[0] as number;
    // Each eighth of a turn is one facet. Above the girdle the facets shift by half a step and by
    // one tone, so they do not line up with those below: at angle 0 the lower tone is 4 % 3 = 1
    // and the upper is 6 % 3 = 0.
    const turn = Math.floor((Math.atan2(y - 10, x - 10) / Math.PI) * 4 + 4.5 + (z > girdle ? 0.5 : 0));
    return facets[(turn + (z > girdle ? 1 : 0)) % 3] as number;
  });
};
