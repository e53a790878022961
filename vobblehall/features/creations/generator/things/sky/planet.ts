/*
 * Draws a planet on a stand. The Earth gets land, sea and white poles; other planets get slanted
 * bands and a ring. A small moon or some stars may float nearby, whichever planet it is.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { darker, lighter } from '../../tones.ts';
import { vxHas } from '../../words.ts';

export const planet: Builder = (kit, wish) => {
  const { pi, solid, cyl, rod, vary } = kit;
  const isEarth = vxHas(wish.t, ['earth', 'globe', 'world', 'aarde', 'aardbol', 'wereldbol', 'wereld']) >= 0;
  const colour = vxC(wish, 0, isEarth ? '#3a8fe8' : vary('#e8a05a', '#8a5cf6', '#3fb8a8'));
  const near = vary('moon', 'stars', 'nothing');
  const [ground, pale, dark] = [pi(colour), pi(lighter(colour, 0.25)), pi(darker(colour, 0.2))];
  const other = pi(vxC(wish, 1, isEarth ? '#4fbf5a' : '#ffe3a8'));
  cyl(10, 10, 0, 1.6, 5, pi('#2a2d35'));
  rod([10, 10, 1], [10, 10, 6], 0.9, pi('#c9ced6', 'metal'));
  // Without a ring the Earth can be larger. The other size leaves a gap of 1 before the ring
  // starts at 7.6.
  const r = isEarth ? 9 : 6.6;
  solid((x, y, z) => {
    const [dx, dy, dz] = [x - 10, y - 10, z - 14];
    const far = Math.hypot(dx, dy, dz);
    if (far < r) {
      if (isEarth) {
        if (Math.abs(dz) > 7.6) return pi('#f7fbff');
        // Three overlapping waves make irregular patches of land. No chance is involved, so a
        // given point comes out the same in each build.
        return Math.sin(dx * 0.5 + 1) + Math.sin(dy * 0.55) + Math.sin(dz * 0.6 + dx * 0.3) > 0.5
          ? other
          : ground;
      }
      // Bands are 2 thick and repeat in threes. Adding 12 keeps the value positive, as a negative
      // remainder would miss the first two cases; at the centre it gives 6, so pale.
      const band = Math.floor((dz - dx * 0.3 + 12) / 2) % 3;
      return band === 0 ? pale : band === 1 ? ground : dark;
    }
    const out = Math.hypot(dx, dy);
    // The ring's slope of 0.35 nearly follows that of the bands.
    return !isEarth && out > 7.6 && out < 10 && Math.abs(dz - dx * 0.35) < 0.8 && other;
  });
  const light = pi('#ffe9a0', 'neon');
  if (near === 'moon') kit.sph(16.6, 14, 21, 2, pi('#d3dae4'));
  if (near === 'stars')
    for (const [x, z] of [
      [2, 22],
      [17, 23],
      [17, 5],
    ] as const)
      kit.box(x, 10, z, x + 1, 11, z + 1, light);
};
