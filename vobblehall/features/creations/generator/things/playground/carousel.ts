/*
 * Draws a round platform with a gold pole in the middle, five horses on poles of their own, and a
 * striped roof. The horses are spread evenly by angle, starting from an offset that vary picks,
 * and each is built in its own frame so that it faces along the circle.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { GOLD, lighter } from '../../tones.ts';

export const carousel: Builder = (kit, wish) => {
  const { pi, box, cyl, sph, solid, rod, vary } = kit;
  const first = vxC(wish, 0, vary('#e84142', '#3a6df0', '#ff5fa2'));
  const [cloth, other] = [pi(first), pi(vxC(wish, 1, '#fff4dc'))];
  const gold = pi(GOLD, 'gold');
  const turned = vary(0.4, 0.1, 0.7);
  cyl(10, 10, 0, 1, 9.9, pi(lighter(first, 0.5)));
  cyl(10, 10, 1, 2, 9, pi('#b5804a', 'wood'));
  cyl(10, 10, 2, 17, 2.4, gold);
  const horses = ['#ffffff', '#c98d55', '#7cc4ff', '#ffb3d1', '#3b3f48'];
  for (const [at, coat] of horses.entries()) {
    const angle = turned + (at / horses.length) * 2 * Math.PI;
    const [dx, dy] = [Math.cos(angle), Math.sin(angle)];
    const [x, y, z] = [10 + dx * 7, 10 + dy * 7, at % 2 ? 6.6 : 5.4];
    // The pair -dy, dx is the radius turned a quarter, so ahead runs along the circle. At angle 0
    // a horse stands at x 17, y 10, and 1.4 ahead gives x 17, y 11.4.
    const along = (ahead: number, up: number) => [x - dy * ahead, y + dx * ahead, z + up] as const;
    rod([x, y, 2], [x, y, 17], 0.5, gold);
    rod(along(-1.4, 0), along(1.4, 0), 1.3, pi(coat));
    rod(along(1.6, 0.6), along(2.2, 2.6), 0.9, pi(coat));
    for (const ahead of [-1.4, 1.4]) rod(along(ahead, -1), along(ahead, -2.6), 0.5, pi(coat));
  }
  solid((x, y, z) => {
    const far = Math.hypot(x - 10, y - 10);
    // The rim is straight from z 16 to 18. Above that the roof narrows from 9.8 to nothing at z
    // 25.
    if (z < 16 || far > (z < 18 ? 9.9 : (25 - z) * 1.4)) return false;
    // Maps a full turn to 0 to 12, which gives twelve alternating stripes.
    return Math.floor((Math.atan2(y - 10, x - 10) / Math.PI) * 6 + 6) % 2 ? cloth : other;
  });
  box(9.4, 9.4, 24, 10.6, 10.6, 25, gold);
  sph(10, 10, 25, 1, gold);
};
