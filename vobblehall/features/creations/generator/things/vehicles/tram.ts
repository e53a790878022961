/*
 * Draws a tram on rails, with a painted lower half, a lighter upper half, doors on both sides and
 * a wire overhead. Vary picks only the ground: street, meadow or snow.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';

export const tram: Builder = (kit, wish) => {
  const { pi, box, rod, both, front, vary } = kit;
  const paint = pi(vxC(wish, 0, vary('#e03131', '#2f8f5a', '#3a6df0')));
  const stops = vary('street', 'meadow', 'snow');
  const cream = pi(vxC(wish, 1, '#fff1cf'));
  const pane = pi(wish.parts.windows ?? '#2b3a58', 'metal');
  const light = pi(wish.parts.lights ?? '#fff3b0', 'neon');
  // The keys have to match the stops passed to vary, so a new stop also needs a colour here.
  box(2, 0, 0, 18, 20, 1, pi({ street: '#8b919b', meadow: '#6cc551', snow: '#f7fbff' }[stops]));
  both((x) => {
    box(x(6), 0, 1, x(7), 20, 1.6, pi('#c9ced6', 'metal'));
    for (const y of [3, 13]) box(x(5), y, 1, x(6.6), y + 4, 3, pi(wish.parts.wheels ?? '#2a2d35'));
  });
  box(5, 0.6, 3, 15, 19.4, 4, pi('#2a2d35'));
  box(5, 0, 4, 15, 20, 8, paint);
  box(5, 0, 8, 15, 20, 14, cream);
  box(5, 0.6, 14, 15, 19.4, 15.4, wish.roof ? pi(wish.roof) : paint);
  both((x) => {
    // The gap in the windows from y 8 to 12 leaves room for the door at 8.6 to 11.4.
    for (const y of [1, 5, 12, 16]) box(x(5), y, 9, x(6), y + 3, 13, pane);
    box(x(5), 8.6, 4, x(6), 11.4, 13, pi(wish.parts.door ?? '#4a5568'));
  });
  box(6, 19, 9, 14, 20, 13, pane);
  both((x) => box(x(6), 19, 5, x(8), 20, 7, light));
  front(7, 13, 13, 14, light);
  // The pantograph below the wire.
  both((x) => {
    // The rods bend at y 11, z 18 and end at z 21, where the crossbar starts; the wire lies on
    // that bar from z 22.
    rod([x(8), 8, 15.4], [x(8), 11, 18], 0.5, pi('#3b3f48'));
    rod([x(8), 11, 18], [x(8), 8, 21], 0.5, pi('#3b3f48'));
  });
  box(6, 7.4, 21, 14, 8.6, 22, pi('#3b3f48'));
  box(9.6, 0, 22, 10.4, 20, 22.8, pi('#2a2d35'));
};
