/*
 * Builds an open umbrella with panels in two colours. The rain version has a hooked handle at the
 * foot, and the other two stand on a disc of sand or grass.
 */
import { vxC } from '../description.ts';
import type { Builder } from '../entry.ts';
import { lighter } from '../tones.ts';

export const umbrella: Builder = (kit, wish) => {
  const { pi, solid, cyl, rod, vary } = kit;
  const stands = vary('rain', 'beach', 'sun');
  const first = vxC(wish, 0, vary('#e84142', '#3a6df0', '#ffb020'));
  const [cloth, other] = [pi(first), pi(vxC(wish, 1, lighter(first, 0.75)))];
  const wood = pi('#8b5a2b', 'wood');
  if (stands !== 'rain') cyl(10, 10, 0, 1, 9, pi(stands === 'beach' ? '#ecd9a0' : '#6cc551'));
  else {
    rod([10, 10, 2], [10, 12, 0.8], 0.9, wood);
    rod([10, 12, 0.8], [10, 13.6, 2.4], 0.9, wood);
  }
  cyl(10, 10, 1, 24, 0.8, wood);
  solid((x, y, z) => {
    const far = Math.hypot(x - 10, y - 10);
    // The canopy is a shell 1.8 thick that curves from z 23.5 at the pole to 15.5 at the rim.
    const high = 23.5 - (far / 9.8) ** 2 * 8;
    if (far > 9.8 || Math.abs(z - high) > 0.9) return false;
    // The full turn is split into eight equal panels, alternating colour by odd and even number.
    return Math.floor(((Math.atan2(y - 10, x - 10) + Math.PI) / Math.PI) * 4) % 2 ? other : cloth;
  });
  cyl(10, 10, 23, 26, 0.8, other);
};
