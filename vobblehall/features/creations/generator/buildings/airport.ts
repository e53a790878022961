/*
 * Builds an airport: a hall and a control tower at low y, and a runway with a plane at high y. The
 * ground comes first, and the rest stands on it from height 1. Sizes follow X and Y, while the
 * heights are fixed.
 */
import { vxC, vxM } from '../description.ts';
import type { Builder } from '../entry.ts';
import { GRASS } from '../tones.ts';
import { block, glazing, inset, type Plan, windows } from './parts.ts';

export const airport: Builder = (kit, wish) => {
  const { pi, box, cyl, X, Y, vary } = kit;
  const stripe = vary('#e03131', '#2f6fd6', '#ff8a1f');
  const colour = vxC(wish, 0, vary('#f4f4f2', '#dcebf5', '#e3cfa8'));
  const [wall, trim] = [pi(colour, vxM(wish)), pi(vxC(wish, 1, stripe))];
  const roof = wish.roof ? pi(wish.roof) : trim;
  const glass = glazing(kit, wish);
  // With X 20 the hall ends at 14. The tower, with radius 3 around 17, begins there and ends at
  // the edge of the plot.
  const hall: Plan = [0, 1, X - 6, Math.round(Y * 0.42)];
  box(0, 0, 0, X, Y, 1, pi(GRASS));
  block(kit, hall, 1, 8, wall);
  windows(kit, hall, 2, 6, { every: 3, ...glass });
  block(kit, hall, 8, 9, roof);
  block(kit, inset(hall, 1), 9, 10, roof);
  // The control tower.
  const [cx, cy] = [X - 3, 4];
  cyl(cx, cy, 1, 17, 2, wall);
  cyl(cx, cy, 15, 17, 3, trim);
  cyl(cx, cy, 17, 20, 3, glass.room ?? pi('#2f7fe0'));
  cyl(cx, cy, 20, 21, 3, roof);
  box(cx - 0.5, cy - 0.5, 21, cx + 0.5, cy + 0.5, 25, pi('#e03131', 'neon'));
  // The runway, with a plane.
  const y = Math.round(Y * 0.74);
  box(0, y - 4, 0, X, Y, 1, pi('#4a4f5a'));
  for (let x = 0; x < X; x += 3) box(x, Y - 1, 0, x + 2, Y, 1, pi('#fbfaf6'));
  const [white, wing] = [pi('#ffffff'), pi(stripe)];
  // Keeps one cell free for the dark tip in front: with X 12 the body ends at 11 and the tip at
  // 12.
  const nose = Math.min(X - 1, 13);
  box(2, y - 1, 2, nose, y + 1, 4, white);
  box(nose, y - 1, 2, nose + 1, y + 1, 3, pi('#2b3a58'));
  box(6, y - 4, 2, 9, y + 4, 3, wing);
  box(1, y - 2, 4, 3, y + 2, 5, wing);
  box(1, y - 0.5, 4, 3, y + 0.5, 7, wing);
  for (const x of [4, nose - 2]) box(x, y - 0.5, 1, x + 1, y + 0.5, 2, pi('#1b1c20'));
};
