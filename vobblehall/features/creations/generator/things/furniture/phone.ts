/*
 * Builds an upright phone on a stand, or a laptop when the wish mentions one. The laptop branch
 * returns early, so the apps, call and picture screens belong to the phone alone. Their details go
 * over the glass that is placed first.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { BLACK, lighter } from '../../tones.ts';
import { vxHas } from '../../words.ts';

export const phone: Builder = (kit, wish) => {
  const { pi, box, both, vary } = kit;
  const shows = vary('apps', 'call', 'picture');
  const colour = vxC(wish, 0, vary(BLACK, '#ff9ec7', '#c9ced6'));
  const [shell, glass] = [pi(colour, 'metal'), pi(wish.parts.screen ?? vxC(wish, 1, '#3a7fe8'), 'neon')];
  if (vxHas(wish.t, ['laptop', 'notebook']) >= 0) {
    box(1, 7, 0, 19, 19, 1.4, shell);
    box(1, 6, 1, 19, 7.6, 14, shell);
    box(2, 7, 3, 18, 8.6, 13, glass);
    for (const y of [10, 12]) box(3, y, 1, 17, y + 1, 2, pi(lighter(colour, 0.4)));
    box(7, 15, 1, 13, 18, 2, pi(lighter(colour, 0.4)));
    return;
  }
  box(5, 8, 0, 15, 14, 2, pi('#8b919b', 'metal'));
  box(4, 9, 1, 16, 12, 25, shell);
  box(5, 12, 3, 15, 13, 23, glass);
  const icons = ['#ffd23f', '#3ddc84', '#ff5f7a', '#ffffff', '#ff8a3d', '#8a5cf6'];
  // Icons fill a grid of three columns from the top down: index 4 lands in column 1, row 1, at x 9
  // to 11 and z 14 to 16.
  if (shows === 'apps')
    for (const [index, icon] of icons.entries())
      box(
        6 + (index % 3) * 3,
        13,
        18 - Math.floor(index / 3) * 4,
        8 + (index % 3) * 3,
        14,
        20 - Math.floor(index / 3) * 4,
        pi(icon),
      );
  // x(0) is zero on one side only, which makes one button green and the other red.
  if (shows === 'call') both((x) => box(x(6), 13, 5, x(9), 14, 8, pi(x(0) ? '#3ddc84' : '#ff4d4d')));
  if (shows === 'picture') {
    box(5, 12, 3, 15, 13, 10, pi('#3dbb5c'));
    box(11, 13, 17, 14, 14, 20, pi('#ffd23f'));
  }
};
