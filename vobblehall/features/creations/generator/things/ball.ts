/*
 * Builds a ball on a green disc, deciding the colour of each point inside the sphere by its
 * direction or position.
 */
import { vxC } from '../description.ts';
import type { Builder } from '../entry.ts';
import { BLACK } from '../tones.ts';
import { vxHas } from '../words.ts';

/** The directions of a football's dark fields, which are evenly spaced. */
const FIELDS = [-1, 1].flatMap((one) =>
  [-1, 1].flatMap((other) => [
    [0, one, other * 1.618],
    [one, other * 1.618, 0],
    [other * 1.618, 0, one],
  ]),
);

const PLAIN: Record<string, string> = {
  tennis: '#c8e04a',
  bowling: '#1d2a5c',
  snow: '#ffffff',
  sneeuw: '#ffffff',
  crystal: '#9fd8ff',
  kristal: '#9fd8ff',
  disco: '#c9ced6',
  christmas: '#e84142',
  kerst: '#e84142',
  golf: '#ffffff',
};

export const ball: Builder = (kit, wish) => {
  const { pi, solid, cyl, vary } = kit;
  const game = vary('football', 'basketball', 'beach');
  const kind = vxHas(wish.t, ['basketball', 'basketbal']) >= 0 ? 'basketball' : game;
  // A name is matched anywhere in the text, so snowball finds snow, and the first matching key in
  // the table wins.
  const plain = Object.keys(PLAIN).find((name) => wish.t.includes(name));
  const colour = vxC(
    wish,
    0,
    plain ? (PLAIN[plain] as string) : kind === 'basketball' ? '#f07a2a' : '#f7f7f4',
  );
  const [skin, dark] = [pi(colour), pi(vxC(wish, 1, kind === 'beach' ? '#3a9ad0' : BLACK))];
  cyl(10, 10, 0, 1, 8, pi('#6cc551'));
  const r = 8.6;
  solid((x, y, z) => {
    const [dx, dy, dz] = [x - 10, y - 10, z - 9.5];
    if (Math.hypot(dx, dy, dz) > r) return false;
    if (plain) return skin;
    // Half a turn counts as 3, so there are six wedges. Adding 3.2 keeps the value between 0.2 and
    // 6.2, where both ends round down to an even number and the colour matches across the jump.
    if (kind === 'beach') return Math.floor((Math.atan2(dy, dx) / Math.PI) * 3 + 3.2) % 2 ? dark : skin;
    if (kind === 'basketball')
      return [dx, dz, Math.abs(dx - dy) - 7].some((away) => Math.abs(away) < 0.6) ? dark : skin;
    // 1.902 is the length of a field's direction, so the test asks for a cosine above 0.93, which
    // is about 21.6 degrees around each one.
    const far = Math.hypot(dx, dy, dz) * 1.902;
    const isField = FIELDS.some(([a = 0, b = 0, c = 0]) => dx * a + dy * b + dz * c > far * 0.93);
    return isField ? dark : skin;
  });
};
