/*
 * Models a clock in three shapes on one shared face. The alarm shape gets metal legs and spheres
 * around a round body, while the other two get a wooden case. The face comes last, and its centre
 * height and radii follow the shape.
 */
import { vxC, vxM } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { BLACK } from '../../tones.ts';

export const clock: Builder = (kit, wish) => {
  const { pi, solid, sph, rod, box, both, vary } = kit;
  const shape = vary('alarm', 'mantel', 'cuckoo');
  const colour = vxC(wish, 0, shape === 'alarm' ? '#e84142' : '#8b5a2b');
  const [body, black] = [pi(colour, vxM(wish, shape === 'alarm' ? 'matte' : 'wood')), pi(BLACK)];
  const [face, second] = [pi('#fbfaf6'), pi(vxC(wish, 1, '#e8b923'), 'metal')];
  const z0 = shape === 'alarm' ? 11 : 12;
  if (shape === 'alarm') {
    both((x) => {
      rod([x(5), 10, 4], [x(4), 10, 0.6], 1, second);
      sph(x(5), 10, 20, 3, second, 2.4, 2.2);
    });
    box(9, 9, 20, 11, 11, 23, second);
  } else {
    box(2, 6, 0, 18, 14, 2, second);
    box(3, 7, 2, 17, 13, 20, body);
    // Each roof layer loses 1.6 on both sides, so the last one (up = 5) spans only x 9 to 11.
    if (shape === 'cuckoo')
      for (let up = 0; up < 6; up++) box(1 + up * 1.6, 5, 20 + up, 19 - up * 1.6, 15, 21 + up, second);
  }
  solid((x, y, z) => {
    const [dx, dz] = [x - 10, z - z0];
    const far = Math.hypot(dx, dz);
    if (far > (shape === 'alarm' ? 8.6 : 6.8) || Math.abs(y - 10) > 3.6) return false;
    // Only the front half inside the rim becomes face; the rim and back keep the body paint.
    if (y < 12 || far > (shape === 'alarm' ? 7 : 6)) return body;
    const isMark = far > 5 && Math.min(Math.abs(dx), Math.abs(dz)) < 0.6;
    const isHand = (Math.abs(dx) < 0.6 && dz > 0 && dz < 5) || (Math.abs(dz) < 0.6 && dx > 0 && dx < 3.6);
    return isMark || isHand ? black : face;
  });
};
