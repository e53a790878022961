/*
 * Stacks storeys of four layers on a stone plot, then adds a roof edge, a pool or a metal box on
 * top, and an entrance in front. The number of storeys fixes the height from which the roof parts
 * and the sign are placed. The style and the wish decide what hangs on the front, and a wish that
 * mentions a hotel also gets the pool and a neon sign.
 */
import { vxC, vxM } from '../description.ts';
import type { Builder } from '../entry.ts';
import type { VoxelKit } from '../kit.ts';
import { lighter, POOL } from '../tones.ts';
import { vxHas } from '../words.ts';
import { bush } from './grounds.ts';
import { block, glazing, inset, type Plan, parapet, windows } from './parts.ts';

export const hotel: Builder = (kit, wish) => {
  const { pi, box, X, Y, Z, vary } = kit;
  const style = vary('balconies', 'awnings', 'corner');
  const isHotel = vxHas(wish.t, ['hotel']) >= 0;
  const colour = vxC(wish, 0, vary('#f0e2c8', '#e58f6f', '#bcd7d0'));
  const [wall, band] = [pi(colour, vxM(wish)), pi(lighter(colour, 0.45))];
  const most = Math.floor((Z - 8) / 4);
  // No floors in the wish means three quarters of what fits. With Z = 48, ten fit and eight are
  // built. The minimum of 3 wins even if fewer fit.
  const storeys = Math.max(3, Math.min(wish.floors || Math.round(most * 0.75), most));
  const plan: Plan = [2, 2, X - 2, Y - 4];
  const [x0, , x1, y1] = plan;
  const cloth = pi(wish.parts.awning ?? vxC(wish, 1, '#e84142'));
  const balcony = wish.parts.balcony ? pi(wish.parts.balcony) : band;
  const middle = Math.floor(X / 2);

  box(0, 0, 0, X, Y, 1, pi('#d9cdb4', 'stone'));
  block(kit, plan, 1, 1 + storeys * 4, wall);
  for (let storey = 0; storey < storeys; storey++) {
    const z = 1 + storey * 4;
    // The spread comes last, so a window colour from the wish replaces the pane given here.
    windows(kit, plan, z + 1, z + 3, {
      every: 3,
      pane: pi(vxC(wish, 1, '#8fd0ff'), 'glass'),
      ...glazing(kit, wish),
    });
    block(kit, plan, z + 3, z + 4, storey % 2 ? wall : band);
    // The ground floor gets no balconies or awnings, which leaves the front free for the entrance.
    if (!storey) continue;
    // A wish for balconies beats the style. The corner style adds nothing here by itself.
    if (wish.balcony || style === 'balconies')
      for (let x = x0 + 1; x < x1 - 2; x += 3) box(x, y1, z, x + 2, y1 + 1, z + 1, balcony);
    else if (style === 'awnings')
      for (let x = x0 + 1; x < x1 - 2; x += 3) box(x, y1, z + 3, x + 2, y1 + 1, z + 4, cloth);
  }
  const top = 1 + storeys * 4;
  block(kit, inset(plan, -1), top, top + 1, band);
  parapet(kit, inset(plan, -1), top + 1, band);
  if (isHotel || wish.pool) {
    box(x0 + 1, 3, top + 1, x1 - 1, y1 - 3, top + 2, pi('#efe8da', 'stone'));
    box(x0 + 2, 4, top + 1, x1 - 2, y1 - 4, top + 2, pi(POOL));
  } else box(x0 + 2, 4, top + 1, x0 + 6, 8, top + 4, pi('#8b919b', 'metal'));
  if (isHotel) sign(kit, x1 - 4, y1, top, pi(wish.parts.sign ?? vxC(wish, 2, '#ff5a5a'), 'neon'));
  box(middle - 3, y1, 1, middle + 3, y1 + 1, 4, pi('#f0a94a', 'neon'));
  box(middle - 1, y1, 1, middle + 1, y1 + 1, 4, pi(wish.parts.door ?? '#6b4426', 'wood'));
  box(middle - 4, y1, 4, middle + 4, y1 + 3, 5, cloth);
  box(middle - 2, y1 + 1, 0, middle + 2, Y, 1, pi('#b3122e'));
  for (const x of [1.5, X - 1.5]) {
    bush(kit, x, Y - 1.5, 1, 1.5);
    kit.set(x - 0.5, Y - 2, 3, pi('#ff5fa2'));
  }
};

/**
 * Five letters of three rows with an empty row between them make 19 rows. The sign cuts off the
 * first three for the short form, so the first letter must stay that high.
 */
const HOTEL = [
  'h.h',
  'hhh',
  'h.h',
  '...',
  'hhh',
  'h.h',
  'hhh',
  '...',
  'hhh',
  '.h.',
  '.h.',
  '...',
  'hh.',
  'hh.',
  'hhh',
  '...',
  'h..',
  'h..',
  'hhh',
];

/** Writes "HOTEL" down the corner, or only the first letter on a low building. */
function sign({ box, drawing, pi }: VoxelKit, x: number, y: number, top: number, pair: number) {
  // The full word needs a top above 25. Seven storeys give 29 and fit it; six give exactly 25 and
  // get one letter.
  const rows = top > HOTEL.length + 6 ? HOTEL : HOTEL.slice(0, 3);
  box(x - 1, y, top - rows.length - 1, x + 4, y + 1, top + 1, pi('#2a2d35'));
  drawing(rows, x, top - rows.length, [y + 1, y + 2], { h: pair });
}
