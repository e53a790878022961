/*
 * Builds an upright guitar: electric, acoustic, or electric with an amplifier behind it. The kind
 * sets the default colour and material and the centre x0, from which body, neck and head are
 * measured.
 */
import { vxC } from '../description.ts';
import type { Builder } from '../entry.ts';
import { BLACK, darker } from '../tones.ts';

export const guitar: Builder = (kit, wish) => {
  const { pi, box, solid, cyl, vary } = kit;
  const kind = vary('electric', 'acoustic', 'amplifier');
  const colour = vxC(wish, 0, kind === 'acoustic' ? '#c98d55' : '#e84142');
  const body = pi(colour, wish.mat ?? (kind === 'acoustic' ? 'wood' : 'metal'));
  const edge = pi(darker(colour, 0.35));
  const [black, neck, silver] = [
    pi(BLACK),
    pi(wish.parts.neck ?? vxC(wish, 1, '#7a4a2c'), 'wood'),
    pi('#c9ced6', 'metal'),
  ];
  const x0 = kind === 'amplifier' ? 13 : 10;
  // Two overlapping ellipses, the wide one around z 6 and the smaller around z 11.5. A negative
  // grow shrinks both, which is how the rim is found.
  const inBody = (x: number, z: number, grow: number) =>
    Math.hypot((x - x0) / (6.2 + grow), (z - 6) / (5.2 + grow)) <= 1 ||
    Math.hypot((x - x0) / (4.6 + grow), (z - 11.5) / (3.8 + grow)) <= 1;
  if (kind === 'amplifier') {
    box(0, 4, 0, 10, 11, 13, black);
    box(1, 11, 1, 9, 12, 9, pi('#c9a66b'));
    box(1, 11, 10, 9, 12, 12, silver);
  } else {
    box(4, 6, 0, 16, 12, 1, black);
    box(9, 5, 1, 11, 7, 10, black);
  }
  // The edge colour shows only in the middle layers, outside the outline shrunk by 1.2; front and
  // back keep the body colour.
  solid(
    (x, y, z) =>
      z > 1 &&
      Math.abs(y - 11) < 2 &&
      inBody(x, z, 0) &&
      (inBody(x, z, -1.2) || Math.abs(y - 11) > 1 ? body : edge),
  );
  if (kind !== 'acoustic') {
    // Paint 0 cuts away a shoulder, and the next box puts a narrow horn back, so their order
    // matters.
    box(x0 - 6, 8, 13, x0 - 1, 14, 16, 0);
    box(x0 - 5, 9, 12, x0 - 3, 13, 15, body);
    box(x0 - 3, 13, 4, x0 + 3, 14, 5, silver);
    box(x0 - 3, 13, 7, x0 + 3, 14, 8, black);
  } else {
    box(x0 - 2, 12, 8, x0 + 2, 13, 12, black);
    box(x0 - 2, 13, 4, x0 + 2, 14, 5, black);
  }
  box(x0 - 1, 12, 9, x0 + 1, 14, 23, neck);
  box(x0 - 2, 11, 22, x0 + 2, 14, 26, kind === 'acoustic' ? neck : body);
  for (const z of [23, 25]) for (const x of [x0 - 3, x0 + 2]) box(x, 12, z, x + 1, 13, z + 1, silver);
  cyl(x0, 12, 0, 1, 3, black);
};
