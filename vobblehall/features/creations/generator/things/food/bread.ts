/*
 * Shapes a loaf on a wooden board with a point test, and may cut slices from it, sprinkle seeds or
 * put butter in front.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { lighter } from '../../tones.ts';

export const bread: Builder = (kit, wish) => {
  const { pi, box, solid, vary } = kit;
  const baked = vary('sliced', 'seeds', 'butter');
  const colour = vxC(wish, 0, vary('#c07a35', '#a8642a', '#d0924a'));
  const [crust, crumb] = [pi(colour), pi(vxC(wish, 1, '#fbe6b8'))];
  const [floury, seed] = [pi(lighter(colour, 0.35)), pi('#fff4dc')];
  box(0, 3, 0, 20, 19, 1, pi('#8b5a2b', 'wood'));
  /** How far a point is inside a slice, which is wider at the top. */
  const inside = (y: number, z: number, middle: number) => {
    const out = Math.abs(y - middle);
    // Negative means outside. At z 5 in the middle the result is min(5.4, 4) = 4; above z 9 a
    // flattened dome takes over, which ends at 9 + 6.4 / 1.25 = 14.12.
    return z > 9 ? 6.4 - Math.hypot(out, (z - 9) * 1.25) : Math.min(5.4 - out, z - 1);
  };
  solid((x, y, z) => {
    const deep = inside(y, z, 10);
    if (deep < 0 || x < 1) return false;
    const isCut = baked === 'sliced' && x > 12;
    // Beyond x 12 this keeps 13 to 15 and 16 to 18, so two slices stand apart with a gap of one
    // before each.
    if (isCut && (x < 13 || (x > 15 && x < 16) || x > 18)) return false;
    if (!isCut && x > 18) return false;
    // Crumb needs a depth above 1, which leaves a rim of crust around the cut faces.
    if (deep > 1 && (x > 17 || (isCut && x > 13) || (baked === 'sliced' && x > 11))) return crumb;
    if (baked === 'seeds' && z > 11 && Math.floor(x) % 3 === 1 && Math.floor(y) % 3 === 1) return seed;
    return z > 12 && Math.floor(x) % 4 === 2 ? floury : crust;
  });
  if (baked === 'butter') {
    box(4, 16, 1, 12, 19, 2, pi('#f4f4f2'));
    box(5, 16, 2, 11, 19, 5, pi('#ffe066'));
  }
};
