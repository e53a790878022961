/*
 * Builds a temple from the ground up: three steps, a hall within a ring of columns, a slab of two
 * layers and a gabled roof. `h` is the top of the columns, and everything above is placed from it.
 * The variant in `inside` changes the door's colour and may add a statue or fires.
 */
import { vxC, vxM } from '../description.ts';
import type { Builder } from '../entry.ts';
import { darker, GOLD } from '../tones.ts';

export const temple: Builder = (kit, wish) => {
  const { pi, X, Y, Z, box, cyl, both, drawing, vary } = kit;
  const inside = vary('door', 'statue', 'fire');
  const colour = vxC(wish, 0, '#f2ebdc');
  const [stone, shade] = [pi(colour, vxM(wish, 'stone')), pi(darker(colour, 0.13), vxM(wish, 'stone'))];
  const roof = pi(wish.roof ?? vxC(wish, 1, '#c9754a'));
  const gold = pi(GOLD, 'gold');
  const column = pi(wish.parts.columns ?? colour, vxM(wish, 'stone'));
  const h = Math.max(8, Math.round(Math.min(Z * 0.3, X * 0.75)));
  const middle = X / 2;
  const isWide = X > 14;
  const edge = isWide ? 3.5 : 2;
  for (let step = 0; step < 3; step++) {
    const inner = isWide ? step : 0;
    box(inner, inner, step, X - inner, Y - inner, step + 1, step % 2 ? shade : stone);
  }
  box(4, 4, 3, X - 4, Y - 5, h, shade);
  const columns = X > 18 ? 6 : X > 12 ? 4 : 3;
  for (let index = 0; index < columns; index++) {
    // The middle columns are farther apart, so that they don't hide the door.
    const aside = index && index < columns - 1 ? 0.7 * Math.sign(index - (columns - 1) / 2) : 0;
    // With an X of 24, six columns would be 3.4 apart, but `aside` moves the middle two to 9.6 and
    // 14.4, a gap of 4.8. With three columns, the middle one stays in the centre, as its sign is
    // 0.
    const at = edge + (index * (X - 2 * edge)) / (columns - 1) + aside;
    for (const side of [edge, Y - edge]) {
      // The same positions serve as x and as y, which counts on a square plot.
      for (const [x, y] of [
        [at, side],
        [side, at],
      ] as const) {
        cyl(x, y, 3, h, 1, column);
        box(x - 1.4, y - 1.4, h - 1, x + 1.4, y + 1.4, h, stone);
      }
    }
  }
  box(2, 2, h, X - 2, Y - 2, h + 2, stone);
  box(2, 2, h + 1, X - 2, Y - 2, h + 2, shade);
  // The gable faces the street.
  const half = (X - 2) / 2;
  // Each layer is 1.4 narrower on both sides, so an X of 24 gives eight layers.
  for (let up = 0, z = h + 2; up < half; up += 1.4, z++) {
    box(1 + up, 1, z, X - 1 - up, Y - 1, z + 1, roof);
    for (const y of [1, Y - 2]) box(2.4 + up, y, z, X - 2.4 - up, y + 1, z + 1, stone);
  }
  if (wish.crypto || wish.mat === 'gold')
    drawing(['.gg.', 'gggg', 'gggg'], middle - 2, h + 2, [Y - 2, Y - 1], { g: gold });
  box(
    middle - 1,
    Y - 6,
    3,
    middle + 1,
    Y - 4.4,
    h - 2,
    pi(wish.parts.door ?? (inside === 'door' ? '#6b4426' : '#3b3f48'), 'wood'),
  );
  if (inside === 'statue') kit.rod([middle, Y - 4, 4], [middle, Y - 4, h - 4], 1, gold);
  if (inside === 'fire') both((x) => kit.sph(x(1.5), Y - 1.5, 3, 1, pi('#ff9a20', 'neon')));
};
