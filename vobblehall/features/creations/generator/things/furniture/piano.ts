/*
 * Builds a grand piano with a bench. One outline test, inWing, shapes the body, its gold inlay and
 * the open lid, so a change to the curve moves all three together. Keys and legs are plain boxes
 * and rods around it, and the varied extra is placed last.
 */
import { vxC, vxM } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { BLACK } from '../../tones.ts';

export const piano: Builder = (kit, wish) => {
  const { pi, box, solid, both, vary, rod, cell } = kit;
  const extra = vary('music', 'candles', 'flowers');
  const colour = vxC(wish, 0, vary(BLACK, '#f4f4f2', '#7a2a22'));
  const lacquer = pi(colour, vxM(wish, 'metal'));
  const [ivory, black, gold] = [pi('#fbfaf6'), pi(BLACK), pi('#e0a83a', 'gold')];
  // A grand piano: straight on the left, curved on the right, with the keys in front.
  const inWing = (x: number, y: number, grow: number) =>
    x > 1 - grow && x < 19 + grow && y < 14 && y > 0.5 - grow + (x > 9 ? ((x - 9) / 10) ** 1.6 * 8.5 : 0);
  both((x) => rod([x(3), 13, 7], [x(3), 13, 1], 1, lacquer));
  rod([5, 3, 7], [5, 3, 1], 1, lacquer);
  // A grow of -1.2 shrinks the outline, leaving a lacquer edge around the gold in the top layer.
  // At x = 19 the full outline starts at y = 9, against 0.5 on the straight side.
  solid((x, y, z) => z > 7 && z < 12 && inWing(x, y, 0) && (z > 11 && inWing(x, y, -1.2) ? gold : lacquer));
  box(1, 14, 7, 19, 18, 9, lacquer);
  box(2, 14, 9, 18, 17.6, 10, ivory);
  // Skipping x = 7 and 13 breaks the black keys into groups.
  for (let x = 3; x < 17; x += 2) if (x !== 7 && x !== 13) box(x, 14, 10, x + 1, 16, 11, black);
  both((x) => box(x(1), 14, 9, x(2), 18, 11, lacquer));
  // The open lid, which rises from the straight side.
  solid((x, y, z) => z > 12 && x < 11 && inWing(x, y, 0) && Math.abs(z - 23.5 + x) < 0.9 * cell && lacquer);
  if (extra === 'music') {
    box(6, 12.5, 12, 14, 13.5, 16, pi('#fbfaf6'));
    for (const z of [13, 14.6]) box(7, 13.5, z, 13, 14.5, z + 1, black);
  } else if (extra === 'candles')
    for (const x of [13, 16]) {
      box(x, 11, 12, x + 1.4, 12.4, 15, ivory);
      box(x, 11, 15, x + 1, 12, 16.4, pi('#ffb020', 'neon'));
    }
  else
    for (const [x, c] of [
      [13, '#ff5fa2'],
      [15.5, '#ffd23f'],
    ] as const)
      kit.sph(x, 11, 14, 1.6, pi(c));
  box(6, 18, 4, 14, 20, 6, pi(wish.parts.seat ?? vxC(wish, 1, '#e84142')));
  both((x) => box(x(6.4), 18.4, 0, x(7.6), 19.6, 4, black));
};
