/*
 * Shapes a snow dome and its entrance tunnel with one function that tests each point, then places
 * one extra beside it. Both parts share a pattern of snow blocks with darker joints. The snowman
 * comes after an early return, so anything meant for the other choices must go before that.
 */
import { vxC } from '../description.ts';
import type { Builder } from '../entry.ts';
import { darker } from '../tones.ts';

export const igloo: Builder = (kit, wish) => {
  const { pi, X, Y, box, solid, sph, cone, vary } = kit;
  const nearby = vary('fish', 'sledge', 'snowman');
  const colour = vxC(wish, 0, '#eef6fc');
  const [snow, joint] = [pi(colour), pi(vxC(wish, 1, darker(colour, 0.2)))];
  const [cx, cy, r] = [X / 2, Y * 0.42, X * 0.4];
  box(0, 0, 0, X, Y, 1, pi('#f7fbff'));
  const inside = pi(wish.parts.door ?? '#2f5f86');
  const end = cy + r + 3;
  solid((x, y, z) => {
    const [dx, dy] = [x - cx, y - cy];
    const hall = Math.hypot(dx, z - 1);
    const isHall = y > cy && y < end && hall < r * 0.62;
    // Scaling height by 0.85 makes the dome taller than its radius: r = 8 reaches about 9.4 layers
    // up.
    if (z < 1 || (!isHall && Math.hypot(dx, dy, (z - 1) * 0.85) > r)) return false;
    // Hollows the last two cells of the tunnel within a 1.4-cell rim: the inner one takes the door
    // colour, the outer one stays open.
    if (isHall && y > end - 2 && hall < r * 0.62 - 1.4) return y < end - 1 && inside;
    const row = Math.floor(z / 3);
    // The angle gives twelve blocks per ring, and each course of three layers shifts by half a
    // block. Adding 12 keeps the value positive, as a negative remainder would count as a joint.
    const isJoint = z % 3 < 1 || ((Math.atan2(dy, dx) / Math.PI) * 6 + row * 0.5 + 12) % 1 < 0.16;
    return isJoint ? joint : snow;
  });
  if (nearby === 'fish') for (const x of [1, 3]) sph(x + 0.5, Y - 2, 1.6, 1, pi('#5fa8e0'), 1.6, 0.8);
  if (nearby === 'sledge') box(X - 4, Y - 5, 1, X - 1, Y - 1, 2, pi('#c0392b', 'wood'));
  if (nearby !== 'snowman') return;
  sph(X - 2.5, Y - 2.5, 2.4, 1.8, snow);
  sph(X - 2.5, Y - 2.5, 5, 1.3, snow);
  cone(X - 2.5, Y - 2.5, 6, 2, 1.2, pi('#e84142'));
};
