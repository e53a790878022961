/*
 * Builds a spider on a web, leaf or stone, laying down the ground, then the legs, then the
 * two-part body with its marking and eyes.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { BLACK } from '../../tones.ts';
import { wear } from '../clothes.ts';

export const spider: Builder = (kit, wish) => {
  const { pi, sph, rod, cyl, both, stud, repaint, vary } = kit;
  const [body, spot] = [pi(vxC(wish, 0, vary('#4a3f5c', '#6b4426', '#2f3a4f'))), pi(vxC(wish, 1, '#ff6b4a'))];
  const sits = vary('web', 'leaf', 'stone');
  // The legs follow the first wished colour as the body does, and only their fallback colour
  // differs.
  const leg = pi(wish.parts.legs ?? vxC(wish, 0, '#2a2533'));
  cyl(10, 10, 0, 1, 9.9, pi({ web: '#dfe7f2', leaf: '#6cc551', stone: '#a9adb5' }[sits]));
  if (sits === 'web') {
    for (const r of [8.6, 5.6]) cyl(10, 10, 1, 1.6, r, pi('#ffffff'), true);
    // Each rod runs through the centre to the opposite side, so four of them give eight spokes.
    for (const [dx, dy] of [
      [9, 0],
      [0, 9],
      [6.6, 6.6],
      [6.6, -6.6],
    ] as const)
      rod([10 - dx, 10 - dy, 0.6], [10 + dx, 10 + dy, 0.6], 0.5, pi('#ffffff'));
  }
  both((x) => {
    for (const [from, to] of [
      [8, 2],
      [10, 7],
      [12, 13],
      [13, 18],
    ] as const) {
      rod([x(7), from, 6], [x(3.4), (from + to) / 2, 11], 0.9, leg);
      rod([x(3.4), (from + to) / 2, 11], [x(0.8), to, 1.4], 0.8, leg);
    }
  });
  sph(10, 6, 8.4, 5.2, body, 5.4, 5);
  sph(10, 13, 7, 3.8, body, 3.4, 3.4);
  // The mark is a cross on the upper rear: at y 6 it covers points less than 1 from the middle, at
  // y 9 those between 1.4 and 3.4.
  repaint(body, (x, y, z) => {
    const out = Math.abs(x - 10);
    return y < 10 && z > 8 && Math.abs(out - Math.abs(y - 6) * 0.8) < 1 && spot;
  });
  both((x) => {
    stud(x(6.8), 7, x(9), 9.4, pi('#ffffff'));
    stud(x(7.8), 7, x(9), 8.4, pi(wish.parts.eyes ?? BLACK));
  });
  wear(kit, wish, { y: 13, top: 10, wide: 3.2 });
};
