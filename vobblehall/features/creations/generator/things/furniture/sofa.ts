/*
 * Builds a sofa from a frame, mirrored arms and cushions, then dresses it with pillows, a blanket
 * or a cat. The cat is drawn after a return that ends the other looks.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { lighter } from '../../tones.ts';

export const sofa: Builder = (kit, wish) => {
  const { pi, box, rod, sph, both, vary } = kit;
  const look = vary('pillows', 'blanket', 'cat');
  const named = wish.parts.pillows ?? wish.parts.cover ?? wish.acc;
  // The cat look shows no pillows, so a wished accent colour would be lost; switching to pillows
  // keeps it visible.
  const style = named && look === 'cat' ? 'pillows' : look;
  const colour = vxC(wish, 0, vary('#3a6df0', '#2f8f83', '#c98d55'));
  const [body, frame] = [
    pi(lighter(colour, 0.12), wish.mat ?? 'matte'),
    pi(wish.cols[1] ?? colour, wish.mat ?? 'matte'),
  ];
  const pillow = pi(named ?? vxC(wish, 2, '#ffd23f'));
  both((x) => [5, 14].map((y) => box(x(1), y, 0, x(3), y + 2, 2, pi(wish.parts.legs ?? '#6b4426', 'wood'))));
  box(0, 4, 2, 20, 17, 6, frame);
  rod([2, 5.5, 13], [18, 5.5, 13], 2, frame);
  box(1, 4, 6, 19, 8, 13, frame);
  both((x) => {
    box(x(0), 5, 4, x(3), 17, 9, frame);
    rod([x(1.5), 6, 9], [x(1.5), 15.5, 9], 1.5, frame);
    // Stopping at x 9.8 leaves a narrow seam between the two mirrored cushions.
    box(x(3.2), 7, 6, x(9.8), 18, 9, body);
    box(x(3.2), 8, 9, x(9.8), 10, 15, body);
  });
  if (style !== 'cat') both((x) => sph(x(5), 11.5, 11, 2.5, pillow, 1.5, 2.5));
  if (style === 'blanket') {
    // Two boxes make the blanket bend: one lies over the backrest, the other hangs down its front.
    box(12, 4, 14, 17, 10.5, 16, pillow);
    box(12, 10, 9, 17, 11, 15, pillow);
  }
  if (style !== 'cat') return;
  const fur = pi('#3b3f48');
  rod([6.5, 12.5, 10], [6.5, 12, 13], 2, fur);
  sph(6.5, 13, 15.5, 2.5, fur);
  // x(10) is the middle on both sides, so the ears sit 1.5 either way from the head's centre at x
  // 6.5.
  both((x) =>
    box(
      x(10) - 3.5 + (x(0) ? 1.5 : -1.5) - 0.8,
      12,
      17.5,
      x(10) - 3.5 + (x(0) ? 1.5 : -1.5) + 0.8,
      13.5,
      19.5,
      fur,
    ),
  );
  rod([8.5, 13, 9.8], [13, 14, 9.8], 0.8, fur);
};
