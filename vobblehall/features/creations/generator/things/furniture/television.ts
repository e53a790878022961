/*
 * Builds a television on a low cabinet, either a flat screen or a retro set with antennas.
 * Pictures are stored as small letter grids, doubled in size and then painted through a map from
 * letter to glowing paint. The retro set draws its own crop and returns before the flat screen.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { BLACK, lighter } from '../../tones.ts';

export const television: Builder = (kit, wish) => {
  const { pi, box, both, rod, drawing, vary } = kit;
  const show = vary('sunset', 'game', 'retro');
  const cabinet = wish.parts.base ?? vxC(wish, 1, '#a8713f');
  const [wood, drawer, black] = [
    pi(cabinet, 'wood'),
    pi(lighter(cabinet, 0.35), 'wood'),
    pi(vxC(wish, 0, BLACK), 'metal'),
  ];
  const glow = (colour: string) => pi(colour, 'neon');
  both((x) => [6, 14].map((y) => box(x(2), y, 0, x(4), y + 2, 2, pi('#3b2a1e', 'wood'))));
  box(0, 5, 2, 20, 17, 7, wood);
  both((x) => box(x(1), 17, 3, x(9), 17.6, 6, drawer));
  if (show === 'retro') {
    // Colour slot 0 tints the retro shell here, but the casing of a flat screen below.
    const shell = pi(vxC(wish, 0, '#ff8a3d'));
    box(3, 6, 7, 17, 16, 19, shell);
    // The crop keeps 6 columns and 4 rows, which double to 12 by 8 and fit inside the shell.
    drawing(doubleSize(SCREENS.game.slice(0, 4).map((row) => row.slice(1, 7))), 4, 9, [15, 17], {
      a: glow(wish.parts.screen ?? '#2f6fd6'),
      b: glow(wish.parts.screen ?? '#5fe0a0'),
      c: glow(wish.parts.screen ?? '#ffd23f'),
      d: glow(wish.parts.screen ?? '#2f6fd6'),
    });
    both((x) => rod([x(9), 10, 19], [x(5), 10, 25], 0.8, pi('#c9ced6', 'metal')));
    return;
  }
  box(6, 9, 7, 14, 13, 8, black);
  box(9, 10, 8, 11, 12, 10, black);
  box(0, 10, 9, 20, 12, 23, black);
  const colours =
    show === 'sunset'
      ? { a: '#e8623a', b: '#ffb03a', c: '#ffe08a', d: '#2b4fb0' }
      : { a: '#2f6fd6', b: '#3dbb5c', c: '#ffd23f', d: '#1d2a5c' };
  // A wished screen colour replaces every letter's colour, turning the picture into one even glow.
  const pairs = Object.fromEntries(
    Object.entries(colours).map(([key, colour]) => [key, glow(wish.parts.screen ?? colour)]),
  );
  drawing(doubleSize(SCREENS[show]), 1, 10, [12, 13], pairs);
};

function doubleSize(rows: string[]) {
  // `$&` stands for the matched letter, so 'ab' becomes 'aabb', and fill(2) repeats that row.
  return rows.flatMap((row) => Array<string>(2).fill(row.replace(/./g, '$&$&')));
}

/**
 * Each picture is 9 by 6, doubling to 18 by 12 and leaving a border of one in the casing. A new
 * letter needs a colour in both maps.
 */
const SCREENS = {
  sunset: ['aaaaaaaaa', 'aaacccaaa', 'aacccccaa', 'bbcccccbb', 'ddddddddd', 'ddddddddd'],
  game: ['aaaaaaaaa', 'acaaaaaba', 'aaaaaabbb', 'aaabaabbb', 'aabbbabbb', 'ddddddddd'],
};
