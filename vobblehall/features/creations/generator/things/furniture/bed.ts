/*
 * Builds a bed with its headboard at low y, layered upwards from frame to sheet to cover, and may
 * add stripes or a teddy bear.
 */
import { vxC, vxM } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { lighter } from '../../tones.ts';

export const bed: Builder = (kit, wish) => {
  const { pi, box, sph, both, vary } = kit;
  const extra = vary('plain', 'teddy', 'stripes');
  const colour = wish.parts.cover ?? vxC(wish, 0, vary('#3a6df0', '#2f8f83', '#ff8fb0'));
  const [cover, fold] = [pi(colour), pi(lighter(colour, 0.3))];
  // A cover with its own colour leaves the first wish colour to the frame; otherwise the frame
  // looks at the second.
  const frame = pi(wish.cols[wish.parts.cover ? 0 : 1] ?? '#8b5a2b', vxM(wish, 'wood'));
  const [sheet, pillow] = [pi('#f4f4f2'), pi(wish.parts.pillows ?? wish.acc ?? '#ffffff')];
  both((x) => [1, 17].map((y) => box(x(2), y, 0, x(4), y + 2, 3, frame)));
  box(2, 0, 3, 18, 20, 5, frame);
  box(2, 0, 5, 18, 2, 13, frame);
  box(3, 0, 13, 17, 2, 14, frame);
  box(2.6, 2, 5, 17.4, 19, 8, sheet);
  // Wider than the sheet and starting one below the frame's top, so it hides the sides of the
  // sheet.
  box(2, 9, 4, 18, 19.4, 9, cover);
  // Stands 0.6 above the cover, which makes it look folded back.
  box(2, 8, 4, 18, 10, 9.6, fold);
  both((x) => sph(x(6.5), 5, 9, 3, pillow, 2, 1.5));
  if (extra === 'stripes') for (const y of [12, 15, 18]) box(2, y, 4, 18, y + 1, 9, fold);
  if (extra !== 'teddy') return;
  const fur = pi('#a8713f');
  sph(10, 9, 10.5, 2, fur);
  sph(10, 8, 13, 2, fur);
  both((x) => sph(x(8.4), 8, 15, 0.8, fur));
};
