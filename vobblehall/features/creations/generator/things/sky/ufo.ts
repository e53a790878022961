/*
 * Builds a flying saucer hovering over a glowing disc on a patch of ground, with a cow, a tree or
 * nothing underneath. Colours are settled first, then the ground and cargo are drawn, then the
 * hull and lamps. The glass dome goes in before the green figure inside it, because both claim the
 * same space.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { BLACK } from '../../tones.ts';

export const ufo: Builder = (kit, wish) => {
  const { pi, sph, cyl, solid, box, both, vary } = kit;
  const cargo = vary('cow', 'nobody', 'tree');
  const hull = pi(vxC(wish, 0, vary('#b8c2d0', '#8a9bd8', '#c9b0e8')), 'metal');
  const trim = pi(vxC(wish, 1, '#7a5cf0'));
  const lamp = pi(wish.parts.lights ?? '#ffe23f', 'neon');
  cyl(10, 10, 0, 1, 8, pi('#6cc551'));
  cyl(10, 10, 1, 1.8, 5, pi('#d8ffb0', 'neon'));
  if (cargo === 'cow') {
    box(7, 9, 5, 13, 12, 8, pi('#ffffff'));
    box(8, 9, 6, 10, 12, 8, pi(BLACK));
    box(12, 9, 7, 15, 12, 10, pi('#ffffff'));
    box(14, 9, 7, 15, 12, 8.4, pi('#ffb3c7'));
    for (const x of [7, 12]) box(x, 9, 3.6, x + 1, 12, 5, pi(BLACK));
  }
  if (cargo === 'tree') {
    box(9.4, 9.4, 3, 10.6, 10.6, 6, pi('#7a5233'));
    sph(10, 10, 8, 2.8, pi('#2f9e4f'));
  }
  // The rim is widest at z 15 and narrows both ways, faster below. At z 17, wide is 9.9 * 0.6 =
  // 5.94, so the hull reaches 7.94 from the axis; the 9.9 cap trims the flat middle, which takes
  // the trim colour.
  solid((x, y, z) => {
    const far = Math.hypot(x - 10, y - 10);
    const up = z - 15;
    const wide = 9.9 * (1 - Math.abs(up) / (up > 0 ? 5 : 4.4));
    return Math.abs(up) < 4 && far < wide + 2 && far < 9.9 && (Math.abs(up) < 0.8 ? trim : hull);
  });
  for (let light = 0; light < 10; light++) {
    const angle = ((light + 0.5) / 10) * 2 * Math.PI;
    sph(10 + Math.cos(angle) * 8.2, 10 + Math.sin(angle) * 8.2, 16.4, 1, lamp);
  }
  sph(10, 10, 18.6, 4.8, pi(wish.parts.windows ?? '#9fe8ff', 'glass'), 4.8, 5);
  sph(10, 10, 20, 2.4, pi('#7ddc4a'), 2.4, 2.4);
  both((x) => box(x(8.4), 12, 20, x(9.4), 13, 21, pi(BLACK)));
};
