/*
 * Lays out a shop at the back, a canopy on two columns with pumps in front of it, a price sign,
 * and a waiting vehicle or a bush. The canopy's plan is derived from the shop's, and the pump
 * island from the canopy's, so a change to the shop's depth moves them together. Shapes drawn
 * later replace earlier ones, which the canopy's top relies on.
 */
import { vxC, vxM } from '../description.ts';
import type { Builder } from '../entry.ts';
import { darker } from '../tones.ts';
import { bush } from './grounds.ts';
import { block, glazing, inset, type Plan, windows } from './parts.ts';

export const gasStation: Builder = (kit, wish) => {
  const { pi, box, both, X, Y, vary } = kit;
  const waits = vary('car', 'van', 'nobody');
  const colour = vxC(wish, 0, vary('#e03131', '#2f6fd6', '#2f9e4f'));
  const [paint, trim] = [pi(colour, vxM(wish)), pi(vxC(wish, 1, '#ffc21f'))];
  const [white, dark] = [pi('#f7f7f4'), pi('#2a2d35')];
  const shop: Plan = [1, 0, X - 3, Math.round(Y * 0.3)];
  box(0, 0, 0, X, Y, 1, pi('#a9adb5', 'stone'));
  block(kit, shop, 1, 7, white);
  windows(kit, shop, 2, 5, glazing(kit, wish));
  box(3, shop[3] - 1, 1, 5, shop[3] + 0.6, 5, pi(wish.parts.door ?? darker(colour, 0.2)));
  block(kit, shop, 7, 8, paint);
  const roof: Plan = [0, shop[3] + 2, X, Y - 1];
  // With Y = 20 the shop ends at 6, the canopy runs from 8 to 19, and the island lands on 14.
  const island = Math.round((roof[1] + roof[3]) / 2);
  both((x) => {
    // The column ends at layer 12, where the canopy starts; change both together.
    box(x(2), island - 1, 1, x(3), island, 12, white);
    box(x(1), island - 2, 1, x(6), island + 1, 1.6, white);
    box(x(4), island - 1, 1, x(6), island + 1, 6, paint);
    box(x(4), island, 4, x(6), island + 1, 5, pi('#bfe6ff', 'neon'));
    box(x(4), island - 1, 6, x(6), island + 1, 7, dark);
  });
  block(kit, roof, 12, 13, trim);
  block(kit, roof, 13, 15, paint);
  // Must follow the paint: it replaces the upper layer except for a one-cell rim. A roof colour in
  // the wish changes this inner field and leaves the rim alone.
  block(kit, inset(roof, 1), 14, 15, wish.roof ? pi(wish.roof) : white);
  // The price sign.
  box(X - 2, 1, 1, X - 1, 2, 16, white);
  box(X - 3, 1, 15, X, 2, 22, pi(wish.parts.sign ?? colour));
  for (const z of [16, 18, 20]) box(X - 2.6, 2, z, X - 0.4, 2.6, z + 1, pi('#fff3b0', 'neon'));
  if (waits === 'nobody') bush(kit, X - 1.6, Y - 1.4, 1, 1.4);
  else {
    const body = pi(waits === 'car' ? '#3a9ad0' : '#ffb020');
    const middle = X / 2;
    box(middle - 2, Y - 7, 1.6, middle + 2, Y, 4, body);
    // A van's glass runs one cell further forward than a car's.
    box(middle - 2, Y - 6, 4, middle + 2, Y - (waits === 'car' ? 2 : 1), 6, pi('#2b3a58'));
    box(middle - 2, Y - 6, 6, middle + 2, Y - 2, 7, body);
    both((x) => [Y - 6, Y - 2].map((y) => box(x(middle - 2), y, 1, x(middle - 1), y + 1, 2, dark)));
  }
};
