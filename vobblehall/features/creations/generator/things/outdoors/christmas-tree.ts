/*
 * Builds a Christmas tree in a pot, with three green tiers, lights or baubles, a star and four
 * presents. Snow is laid on each tier before the lights are hung, so it cannot cover them.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { GOLDEN_ANGLE, lighter, mixed } from '../../tones.ts';

const BRIGHT = ['#ff4d4d', '#ffd23f', '#4db8ff', '#ff5fd2', '#3ddc84'];

const STAR = ['...ss...', '...ss...', 'ssssssss', '.ssssss.', '.ssssss.', 'sss..sss'];

export const christmasTree: Builder = (kit, wish) => {
  const { pi, box, cyl, cone, hang, drawing, vary } = kit;
  const dress = vary('lights', 'snow', 'baubles');
  const colour = vxC(wish, 0, vary('#1f7a3a', '#2a9a4a', '#17624a'));
  // Gold is the one material taken from the wish; any other becomes matte.
  const material = wish.mat === 'gold' ? 'gold' : 'matte';
  const greens = [pi(colour, material), pi(lighter(colour, 0.12), material), pi(colour, material)];
  const snow = pi('#f7fbff');

  cyl(10, 10, 0, 4, 2, pi('#6b4426', 'wood'));
  cyl(10, 10, 0, 2, 3, pi(wish.parts.pot ?? wish.cols[1] ?? '#c0392b'));
  // Each row holds the start, height, lower radius and upper radius. The tiers span 3 to 10, 8 to
  // 15 and 14 to 21, overlapping so that no gap opens.
  const tiers = [
    [3, 7, 9, 4],
    [8, 7, 7, 3],
    [14, 7, 5, 1],
  ] as const;
  for (const [index, [z, h, r, end]] of tiers.entries()) {
    cone(10, 10, z, h, r, greens[index] as number, end);
    // The smaller radius follows the slope of the green: at z 5 the first tier measures about 7.6
    // and its snow 7.5.
    if (dress === 'snow') cone(10, 10, z + 2, h - 2, r - 1.5, snow, end);
  }
  const colours = wish.parts.lights ?? wish.acc;
  // A single wished colour fills two of every three places, and a mix with orange the third.
  const lights = (colours ? [colours, colours, mixed(colours, '#ff7a2a', 0.45)] : BRIGHT).map((one) =>
    pi(one, 'neon'),
  );
  const count = dress === 'baubles' ? 34 : 52;
  for (let light = 0; light < count; light++) {
    const size = dress === 'baubles' || light % 4 === 0 ? 2 : 1;
    // Heights rise from 3.5 to just under 18.5, while the golden angle keeps the lights from
    // lining up in columns.
    hang(light * GOLDEN_ANGLE, 3.5 + (light / count) * 15, size, lights[light % lights.length] as number);
  }
  drawing(STAR, 6, 20, [9, 11], { s: pi(wish.parts.star ?? '#ffd23f', 'neon') });
  for (const [x, y, size, box1, ribbon] of [
    [1, 14, 5, '#e84142', '#ffd23f'],
    [7.5, 16, 4, '#3a6df0', '#f4f4f2'],
    [14, 13, 5, '#8a5cf6', '#ffd23f'],
    [15, 4, 4, '#ff8a3d', '#f4f4f2'],
  ] as const) {
    box(x, y, 0, x + size, y + size, size - 1, pi(box1));
    box(x + size / 2 - 0.5, y, 0, x + size / 2 + 0.5, y + size, size - 0.6, pi(ribbon));
    box(x, y + size / 2 - 0.5, 0, x + size, y + size / 2 + 0.5, size - 1, pi(ribbon));
  }
};
