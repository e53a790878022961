/*
 * Builds a palm on a mound of sand. The trunk is a stack of discs along a curve, and the end of
 * that curve carries the fronds and nuts.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { lighter } from '../../tones.ts';

const LEAVES = '#2f9e4f';

const BARK = '#6b4426';

export const palm: Builder = (kit, wish) => {
  const { pi, sph, vary } = kit;
  const bend = vary(3, -3, 0);
  // Leaves with a colour of their own leave the wish's first colour for the trunk.
  const [leaf, trunk, rings] = [
    wish.parts.leaves ?? vxC(wish, 0, LEAVES),
    pi(wish.parts.trunk ?? vxC(wish, wish.parts.leaves ? 0 : 1, '#a8713f'), 'wood'),
    pi('#7a4a2c', 'wood'),
  ];
  const [green, young] = [pi(leaf), pi(lighter(leaf, 0.2))];
  sph(10 - bend, 10, 0, 6, pi('#ecd9a0'), 6, 2);
  // A bend of 3 leads from x 7 at the foot to about 12.9 at z 18.
  const at = (z: number) => 10 - bend + 2 * bend * Math.sin((z / 18) * 1.4);
  for (let z = 0; z < 18; z++) kit.cyl(at(z), 10, z, z + 1, z < 2 ? 2 : 1.5, z % 3 ? trunk : rings);
  const x = at(18);
  for (let frond = 0; frond < 8; frond++) {
    const angle = (frond / 8) * 2 * Math.PI + 0.3;
    for (let out = 0; out <= 8.5; out += 0.5) {
      // Each frond peaks at 21.5, 2.5 out, and droops to 17.5 at its tip.
      const z = 21.5 - ((out - 2.5) / 3) ** 2;
      const wide = out < 2 || out > 7 ? 1 : 1.5;
      sph(
        x + Math.cos(angle) * out,
        10 + Math.sin(angle) * out,
        z,
        wide,
        frond % 2 ? green : young,
        wide,
        0.6,
      );
    }
  }
  for (const [dx, dy] of [
    [1, 1.5],
    [-1.5, 1.5],
    [1.8, -0.5],
  ] as const)
    sph(x + dx, 10 + dy, 18, 1.5, pi(BARK));
};
