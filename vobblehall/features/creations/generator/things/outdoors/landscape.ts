/*
 * Makes the mountain and the volcano with one function: heap takes a flag and returns a builder
 * that uses it for the height, the colours and the top. Only the ground around them comes from
 * vary.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { darker, GRASS } from '../../tones.ts';

function heap(burns: boolean): Builder {
  return (kit, wish) => {
    const { pi, solid, cyl, sph, vary } = kit;
    const at = vary('woods', 'sea', 'snow');
    const colour = vxC(wish, 0, burns ? '#5b4a45' : '#8b919b');
    const [rock, dark] = [pi(colour, 'stone'), pi(darker(colour, 0.2), 'stone')];
    const top = pi(vxC(wish, 1, burns ? '#ff7a1f' : '#f7fbff'), burns ? 'neon' : 'matte');
    cyl(10, 10, 0, 1, 10, pi({ woods: GRASS, sea: '#2fa6e8', snow: '#eef6fc' }[at]));
    solid((x, y, z) => {
      const [dx, dy] = [x - 10, y - 10];
      const turn = Math.atan2(dy, dx);
      // Stays between 0.85 and 1.15, so dividing by it bends the round foot into ridges.
      const ridge = 1 + Math.sin(turn * 3 + 1) * 0.1 + Math.sin(turn * 7) * 0.05;
      const high = burns ? 17 : 22;
      const far = Math.hypot(dx, dy) / ridge;
      // The volcano's slope would close at 25 but is cut off at 17, leaving a top of radius 2.88
      // before the ridges.
      if (z < 1 || z > high || far > 9 * (1 - z / (burns ? 25 : 23))) return false;
      // The crater has to be tested before the rock: lava fills it up to 16, and above that it
      // stays open.
      if (burns && z > 14 && far < 2.4) return z < 16 && top;
      // Streams of lava, or snow on the top.
      const isTop = burns
        ? Math.abs(Math.sin(turn * 1.5 + 2.4)) < 0.22 && z > 5
        : z + Math.sin(turn * 5) * 1.6 > 14;
      // The snow line wavers between z 12.4 and 15.6.
      if (isTop) return top;
      return Math.floor(z + turn * 2) % 5 < 1 ? dark : rock;
    });
    if (burns)
      for (const [x, z, r] of [
        [10, 19, 2],
        [11, 22, 2.6],
      ] as const)
        sph(x, 10, z, r, pi('#7f8794'));
    if (at === 'woods')
      for (const [x, y] of [
        [3, 15],
        [6, 17.4],
        [17, 13],
        [16, 5],
      ] as const)
        sph(x, y, 2.6, 1.5, pi('#2f9e4f'), 1.5, 2.4);
  };
}

export const mountain = heap(false);
export const volcano = heap(true);
