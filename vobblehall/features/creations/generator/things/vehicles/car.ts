/*
 * Draws a car with its front at high y, as a city car, a convertible or a holiday car with luggage
 * on top. Body and wheels are the same for each kind; the cabin, the stripes and the things on the
 * roof depend on the kind. Taxi and police words in the wish's text change the default colour and
 * add roof lights, which a convertible doesn't get.
 */
import { vxC, vxM } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { darker } from '../../tones.ts';
import { vxHas } from '../../words.ts';

export const car: Builder = (kit, wish) => {
  const { pi, box, both, rod, vary } = kit;
  const look = vary('city car', 'convertible', 'holiday');
  // Seats are drawn only in the open car, so a wish for them decides first, even if it also names
  // a roof. A roof or windows rule out the varied convertible, which would show neither.
  const kind = wish.parts.seat ? 'convertible' : wish.roof || wish.parts.windows ? 'city car' : look;
  const isTaxi = vxHas(wish.t, ['taxi', 'cab']) >= 0;
  const isPolice = vxHas(wish.t, ['police', 'politie', 'politieauto']) >= 0;
  const own = vary('#e84142', '#3a6df0', '#ffd23f');
  // A text with both words gets the taxi's colour here, yet still both sets of roof lights.
  const colour = vxC(wish, 0, isTaxi ? '#ffc21f' : isPolice ? '#f4f7fa' : own);
  const material = vxM(wish, 'metal');
  const [body, dark, glass] = [
    pi(colour, material),
    pi(darker(colour, 0.25), material),
    pi(wish.parts.windows ?? '#2b3a58', 'metal'),
  ];
  const [tyre, hub] = [pi('#17181c'), pi(wish.parts.wheels ?? '#c9ced6', 'metal')];
  const [roof, seats] = [wish.roof ? pi(wish.roof, material) : body, pi(wish.parts.seat ?? '#f3e7c9')];
  // Null leaves out both stripe boxes below.
  const stripe = wish.cols[1] ?? wish.acc ?? (isPolice ? '#2f5fd0' : null);
  box(4, 1, 3, 16, 20, 8, body);
  box(4, 0, 4, 16, 20, 7, body);
  box(4, 1, 2, 16, 19, 3, pi('#2a2d35'));
  kit.solid((x, y, z) => {
    // Distance to the nearer axle, at y 5 or y 15. At z 3, y 6 gives 1 and is hub, while y 7.5
    // gives 2.5 and is tyre.
    const far = Math.min(Math.hypot(y - 5, z - 3), Math.hypot(y - 15, z - 3));
    const out = Math.abs(x - 10);
    return out > 4 && out < 7.6 && far < 3.2 && (far < 1.4 ? hub : tyre);
  });
  if (kind === 'convertible') {
    box(5, 5, 7, 15, 12, 8, 0);
    for (const x of [6, 11]) {
      box(x, 5, 6, x + 3, 9, 8, seats);
      box(x, 5, 8, x + 3, 6.4, 11, seats);
    }
    box(5, 12, 8, 15, 13, 11, pi('#9fd8ff', 'glass'));
  } else {
    box(5, 4, 8, 15, 14, 12, glass);
    box(5, 5, 12, 15, 12, 13, roof);
    for (const y of [4, 8.4, 13]) both((x) => box(x(5), y, 8, x(6), y + 1, 12, roof));
  }
  if (stripe) box(9, 0, 7, 11, 20, 8, pi(stripe, material));
  if (stripe && kind !== 'convertible') box(9, 5, 12, 11, 12, 13, pi(stripe, material));
  both((x) => {
    box(x(5), 19, 5, x(7.6), 20, 7, pi(wish.parts.lights ?? '#fff3b0', 'neon'));
    box(x(5), 0, 5, x(7), 1, 6.6, pi('#ff2a2a', 'neon'));
  });
  box(4, 19, 3, 16, 20, 4, hub);
  box(8, 19, 4, 12, 20, 6, dark);
  if (isTaxi && kind !== 'convertible') box(7, 8, 13, 13, 10, 15, pi('#fff3b0', 'neon'));
  if (isPolice && kind !== 'convertible') {
    box(6, 8, 13, 9, 10, 14.6, pi('#3a9dff', 'neon'));
    box(11, 8, 13, 14, 10, 14.6, pi('#ff4040', 'neon'));
  }
  // The luggage starts at z 13, just where the taxi and police lights stand, so those cars go
  // without it.
  if (kind !== 'holiday' || isTaxi || isPolice) return;
  box(6, 5, 13, 14, 11, 14, pi('#8b5a2b', 'wood'));
  box(6, 5, 14, 10, 8, 17, pi('#3dbb5c'));
  box(10, 6, 14, 14, 10, 16, pi('#ff8a3d'));
  rod([7, 10, 14.6], [13, 10, 14.6], 0.8, pi('#3a6df0'));
};
