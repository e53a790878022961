/*
 * Draws a tank on the shared tracks, with a body, a turret, a barrel towards high y and a hatch.
 * Body and turret get patches in the second colour from a repaint, and the mood then adds a
 * flower, a flag or nothing more.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { lighter } from '../../tones.ts';
import { tracks } from './tracks.ts';

export const tank: Builder = (kit, wish) => {
  const { pi, box, sph, cyl, rod, repaint, vary } = kit;
  const colour = vxC(wish, 0, vary('#6b8a4a', '#c9ab6a', '#7f8b9c'));
  const mood = vary('spots', 'flower', 'flag');
  const [armour, second] = [pi(colour), pi(vxC(wish, 1, lighter(colour, 0.3)))];
  tracks(kit, pi(wish.parts.wheels ?? '#8b919b'), { from: 0, to: 17 });
  box(3, 1, 5, 17, 16, 8, armour);
  box(5, 0.6, 3, 15, 16.6, 7, armour);
  cyl(10, 7, 8, 12, 5.4, armour);
  sph(10, 7, 12, 5, armour, 5, 1.6);
  // The three waves add up to between -3 and 3, and the places above 1 become patches. Only the
  // position counts, so the pattern is the same for each tank.
  repaint(
    armour,
    (x, y, z) => Math.sin(x * 0.8 + 1) + Math.sin(y * 0.7) + Math.sin(z * 0.9 + x * 0.4) > 1 && second,
  );
  rod([10, 12, 10.4], [10, 18.6, 10.4], 1, armour);
  rod([10, 18, 10.4], [10, 19, 10.4], 1.5, second);
  cyl(8, 6, 13, 14.4, 2, second);
  if (mood === 'flower') {
    // A flower in the gun.
    for (const [dx, dz] of [
      [0, 1.6],
      [1.6, 0],
      [0, -1.6],
      [-1.6, 0],
    ] as const)
      sph(10 + dx, 19.4, 10.4 + dz, 1, pi('#ff8fc4'));
    sph(10, 19.6, 10.4, 0.9, pi('#ffd23f'));
  }
  // A flag in the wish is drawn in any mood, so a tank can have both a flower and a flag.
  if (mood !== 'flag' && !wish.parts.flag) return;
  rod([13, 4, 12], [13, 4, 22], 0.4, pi('#3b3f48'));
  box(13, 3.6, 18, 18, 4.6, 22, pi(wish.parts.flag ?? '#ffffff'));
};
