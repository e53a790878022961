/*
 * Draws a digger on the shared tracks, with a turntable, a body, a cab on the low x side and a
 * jointed arm that ends in a bucket. Arm, bucket and load are all centred on x 13, so they have to
 * move together. The load is earth, gold or nothing, as vary picks.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { tracks } from './tracks.ts';

export const digger: Builder = (kit, wish) => {
  const { pi, box, rod, cyl, both, solid, vary } = kit;
  const paint = pi(vxC(wish, 0, vary('#ffb31f', '#ff7a2f', '#3dbb5c')));
  const digs = vary('earth', 'gold', 'nothing');
  const trim = pi(vxC(wish, 1, '#2a2d35'));
  const pane = pi(wish.parts.windows ?? '#4f7fa8', 'metal');
  tracks(kit, pi(wish.parts.wheels ?? '#9aa1ad'), { from: 0, to: 12 });
  cyl(10, 6, 4, 6, 4, trim);
  box(4, 0, 6, 16, 11, 9, paint);
  box(4, 0, 6, 16, 2, 11, trim);
  box(4, 4, 9, 10, 11, 16, pane);
  for (const y of [4, 10]) for (const x of [4, 9]) box(x, y, 9, x + 1, y + 1, 16, paint);
  box(4, 4, 16, 10, 11, 17, wish.roof ? pi(wish.roof) : paint);
  both((x) => box(x(5), 11, 7, x(6.4), 11.6, 8, pi(wish.parts.lights ?? '#fff3b0', 'neon')));
  rod([13, 8, 9], [13, 12, 18], 1.3, paint);
  rod([13, 12, 18], [13, 17.6, 12], 1.1, paint);
  rod([13, 9, 9], [13, 13, 14], 0.6, pi('#c9ced6'));
  solid((x, y, z) => {
    if (Math.abs(x - 13) > 3.4 || y < 13.6 || y > 19 || z < 5 || z > 11) return false;
    const far = Math.hypot(y - 17, z - 10);
    // Makes the bucket hollow: in the middle only the shell between 3.4 and 4.8 from its axis is
    // filled, but more than 2.4 to either side the end plates are solid.
    return far < 4.8 && (far > 3.4 || Math.abs(x - 13) > 2.4) && trim;
  });
  if (digs !== 'nothing') box(11, 14.6, 8, 15, 18, 11.4, pi(digs === 'gold' ? '#e8b923' : '#8a5a36'));
};
