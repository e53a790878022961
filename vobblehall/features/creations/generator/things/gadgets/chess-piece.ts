/*
 * Builds a chess piece on a small piece of board. The foot is common to all kinds; above it pawn
 * and rook have their own blocks, and the knight comes after a return. Words in the wish override
 * the varied shape.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { vxHas } from '../../words.ts';

export const chessPiece: Builder = (kit, wish) => {
  const { pi, box, cyl, cone, sph, rod, both, front, vary } = kit;
  const shape = vary('knight', 'rook', 'pawn');
  const kind =
    vxHas(wish.t, ['rook', 'toren']) >= 0 ? 'rook' : vxHas(wish.t, ['pawn', 'pion']) >= 0 ? 'pawn' : shape;
  const piece = pi(vxC(wish, 0, vary('#f6ead0', '#3b2f2a', '#b5713a')));
  const band = pi(vxC(wish, 1, '#c98d55'));
  box(1, 1, 0, 19, 19, 1, pi('#e9d3a8'));
  // Two diagonal dark squares over the pale slab give a two-by-two checkerboard.
  for (const [x, y] of [
    [1, 1],
    [10, 10],
  ] as const)
    box(x, y, 0, x + 9, y + 9, 1, pi('#7a4a2c'));
  cyl(10, 10, 1, 3, 7, piece);
  cyl(10, 10, 3, 4, 6, band);
  cone(10, 10, 4, 4, 5.6, piece, 3.6);
  if (kind === 'pawn') {
    cone(10, 10, 8, 7, 3.4, piece, 2.2);
    cyl(10, 10, 15, 16, 4, band);
    sph(10, 10, 19, 4, piece);
  }
  if (kind === 'rook') {
    cyl(10, 10, 8, 16, 3.8, piece);
    cyl(10, 10, 16, 17, 5, band);
    cyl(10, 10, 17, 22, 5.4, piece);
    // The tower is hollowed first, then two crossing slots cut its wall into four battlements.
    // These cuts must follow the solid cylinder.
    cyl(10, 10, 19, 22, 3.4, 0);
    box(9, 0, 20, 11, 20, 22, 0);
    box(0, 9, 20, 20, 11, 22, 0);
  }
  if (kind !== 'knight') return;
  rod([10, 8, 8], [10, 9, 18], 3.6, piece, 3);
  rod([10, 9, 19], [10, 15.6, 15.4], 3, piece, 2);
  rod([10, 5.4, 10], [10, 7, 21], 1.2, band);
  both((x) => {
    box(x(7.4), 8, 21, x(9), 10, 24, piece);
    sph(x(7.2), 12, 18.6, 0.9, pi('#1b1c20'));
  });
  front(8.6, 13, 11.4, 14, band);
};
