/*
 * Builds a bicycle seen from the side along y, with nothing, a basket or a crate on board. The
 * wheels come from one solid, the frame from a table of tubes, and the saddle, handlebar and load
 * are placed to meet them.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';

export const bicycle: Builder = (kit, wish) => {
  const { pi, rod, box, solid, vary } = kit;
  const carries = vary('nothing', 'basket', 'crate');
  const colour = vxC(wish, 0, vary('#e84142', '#3dbb5c', '#3a6df0'));
  const [frame, steel] = [pi(colour), pi('#c9ced6', 'metal')];
  const [tyre, spokes] = [pi(wish.parts.wheels ?? '#23262e'), pi('#e4e7ec', 'metal')];
  const seat = pi(wish.parts.seat ?? vxC(wish, 1, '#6b4426'));
  solid((x, y, z) => {
    if (Math.abs(x - 10) > 1) return false;
    // Taking the nearer of the two hubs lets a single test draw both wheels. At distance 4 a point
    // is tyre, at 2 it is empty, and below 1 it is hub metal.
    const far = Math.min(Math.hypot(y - 4.5, z - 4.5), Math.hypot(y - 15.5, z - 4.5));
    if (far > 4.6) return false;
    if (far > 3.2) return tyre;
    return far < 1 && spokes;
  });
  // Each row holds y and z of the start, then y and z of the end; x stays at 10, so the frame lies
  // in the plane of the wheels. Tubes starting at 4.5 or 15.5 meet a hub.
  const tubes = [
    [4.5, 4.5, 9.5, 5],
    [9.5, 5, 7.5, 12],
    [9.5, 5, 14, 11.5],
    [7.5, 11.5, 14, 12],
    [4.5, 4.5, 7.5, 11.5],
    [15.5, 4.5, 13.6, 14],
  ] as const;
  for (const [y0, z0, y1, z1] of tubes) rod([10, y0, z0], [10, y1, z1], 0.8, frame);
  box(8.5, 5, 13, 11.5, 9.5, 14.4, seat);
  rod([6, 12.4, 15], [14, 12.4, 15], 0.7, steel);
  for (const x of [5, 13]) box(x, 11, 14.6, x + 2, 13, 16, seat);
  box(7, 9, 4.6, 13, 10, 5.6, pi('#2a2d35'));
  // The basket sits in front beyond the handlebar and the crate behind the saddle; nothing matches
  // neither test.
  if (carries === 'basket') box(7, 14.5, 11, 13, 19, 15, pi('#d9a066', 'wood'));
  if (carries === 'crate') box(7, 1, 10, 13, 6, 13, pi('#c98d55', 'wood'));
};
