/*
 * Builds a camera on a tripod, or on a wooden base for the other two choices. The variable low
 * holds the height of the camera's underside, and every part above is placed relative to it.
 */
import { vxC } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import { BLACK } from '../../tones.ts';

export const camera: Builder = (kit, wish) => {
  const { pi, box, solid, rod, both, vary } = kit;
  const [body, grip] = [pi(vxC(wish, 0, vary('#3b3f48', '#ff8fb8', '#7be0b5'))), pi(vxC(wish, 1, '#c9ced6'))];
  const stands = vary('tripod', 'table', 'flash');
  const low = stands === 'tripod' ? 10 : 2;
  if (low > 2) {
    both((x) => rod([10, 9, 9], [x(3), 15, 0.8], 0.8, pi('#2a2d35')));
    rod([10, 9, 9], [10, 2, 0.8], 0.8, pi('#2a2d35'));
    box(8, 7, 8.6, 12, 11, 10, pi('#2a2d35'));
  } else box(3, 3, 0, 17, 17, 2, pi('#b5804a', 'wood'));
  box(2, 6, low, 18, 12, low + 9, body);
  box(2, 6, low + 8, 18, 12.4, low + 10, grip);
  box(7, 6, low + 10, 13, 12, low + 12, grip);
  solid((x, y, z) => {
    // Adding 4.5 centres the lens halfway up the body, which is 9 high.
    const far = Math.hypot(x - 10, z - low - 4.5);
    if (y < 12 || y > 17 || far > 4) return false;
    if (far > 2.8) return grip;
    // Inside the ring the lens ends at y 16, one short of the rim, so it looks recessed; its core
    // glows.
    return y < 16 && (far < 1.2 ? pi('#5fb8ff', 'neon') : pi(BLACK));
  });
  box(3, 8, low + 10, 5.4, 10.4, low + 11, pi('#e84142'));
  box(14, 12, low + 8, 17, 13, low + 10, pi('#fff3b0', 'neon'));
  if (stands === 'flash') box(8, 8, low + 12, 12, 12, low + 15, pi('#ffffff', 'neon'));
};
