/*
 * Bends a banana, or a stack of three, out of short rods that follow an arc above a pale disc,
 * then may speckle the peel.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';

export const banana: Builder = (kit, wish) => {
  const { pi, rod, cyl, repaint, vary } = kit;
  const served = vary('one', 'bunch', 'spotted');
  const colour = vxC(wish, 0, vary('#ffd23f', '#ffdf5a', '#f5c211'));
  const [peel, end] = [pi(colour), pi(wish.parts.stem ?? vxC(wish, 1, '#7a5233'))];
  cyl(10, 10, 0, 1, 8, pi('#f4f4f2'));
  for (const y of served === 'bunch' ? [5.5, 10, 14.5] : [10]) {
    // The arc is lowest at turn 0, at z 4, and rises to about 13.3 at both ends.
    const at = (turn: number) => [10 + 8 * Math.sin(turn), y, 14 - 10 * Math.cos(turn)] as const;
    for (let turn = -1.5; turn < 1.5; turn += 0.1) {
      // The cube keeps the middle thick and thins the ends quickly: 3.2 at turn 0, still 3.14 at
      // 0.5, but 1.6 at 1.5.
      const thick = 3.2 - 1.6 * Math.abs(turn / 1.5) ** 3;
      rod(at(turn), at(turn + 0.1), served === 'bunch' ? thick * 0.8 : thick, peel);
    }
    rod(at(-1.7), at(-1.5), 1.4, end);
    rod(at(1.6), [17.4, y, 18], 1.1, end);
  }
  if (served === 'spotted')
    repaint(peel, (x, y, z) => Math.sin(x * 2.1) * Math.sin(y * 1.7) * Math.sin(z * 2.3) > 0.55 && end);
};
