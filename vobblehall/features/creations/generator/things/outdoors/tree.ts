/*
 * Builds a tree from a trunk, roots, two branches and seven overlapping balls of leaves, then may
 * hang fruit on it.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { darker, GOLDEN_ANGLE, lighter } from '../../tones.ts';

const LEAVES = '#2f9e4f';

const BARK = '#6b4426';

export const tree: Builder = (kit, wish) => {
  const { pi, sph, rod, hang, vary, R } = kit;
  const fruit = vary('none', 'apples', 'blossom');
  const leaf = wish.parts.leaves ?? vxC(wish, 0, fruit === 'blossom' ? '#f7a8c4' : LEAVES);
  const tones = [darker(leaf, 0.12), leaf, wish.cols[1] ?? lighter(leaf, 0.16)].map((tone) => pi(tone));
  // If the leaves have their own colour, the wish's first colour is free for the trunk.
  const trunk = pi(wish.parts.trunk ?? (wish.parts.leaves && wish.cols[0]) ?? BARK, 'wood');
  rod([10, 10, 0], [10, 10, 12], 2, trunk, 1.5);
  for (const [x, y] of [
    [7, 10],
    [13, 10],
    [10, 13],
    [10, 7],
  ] as const)
    rod([10, 10, 1], [x, y, 0], 1, trunk);
  rod([10, 10, 8], [5, 11, 13], 1, trunk);
  rod([10, 10, 8], [15, 9, 13], 1, trunk);
  // The last number picks from tones, and the two highest clumps take the third.
  const clumps = [
    [10, 10, 15, 7, 0],
    [5.5, 11, 14, 5, 0],
    [14.5, 8, 14, 5, 1],
    [13, 14, 16, 4.5, 1],
    [7, 6, 17, 4.5, 0],
    [10, 10, 21, 5, 2],
    [7, 12, 19, 4, 2],
  ] as const;
  for (const [x, y, z, r, tone] of clumps) {
    // One shift serves both x and y, so a clump moves diagonally; a tree with neither fruit nor
    // blossom stays still.
    const wind = fruit === 'none' ? 0 : R() - 0.5;
    sph(x + wind, y + wind, z, r, tones[tone] as number, r, r * 0.9);
  }
  // An accent colour hangs fruit even when vary did not choose apples.
  if (fruit !== 'apples' && !wish.acc) return;
  const apple = pi(wish.acc ?? '#e84142');
  for (let index = 0; index < 12; index++) hang(index * GOLDEN_ANGLE, 11 + index, 2, apple);
};
