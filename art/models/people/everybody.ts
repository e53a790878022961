import kp0 from './kp0.ts';
import kp1 from './kp1.ts';
import kp2 from './kp2.ts';
import kp3 from './kp3.ts';
import kp4 from './kp4.ts';
import kp5 from './kp5.ts';
import kp6 from './kp6.ts';
import kp7 from './kp7.ts';
import type { Look } from './person.ts';

const everybody: Record<string, { look: Look }> = { kp0, kp1, kp2, kp3, kp4, kp5, kp6, kp7 };

/** Shops show people from near: `kq0` is `kp0`, three times as large as on the map. */
const NEAR = 3;

/** Who is in a picture, and how large. */
export function shownIn(code: string): { look: Look; size: number } {
  const who = /k[pq]\d/.exec(code)?.[0] ?? '';
  const look = everybody[who.replace('q', 'p')]?.look;
  if (!look) throw new Error(`Nobody is in ${code}`);
  return { look, size: who.startsWith('kq') ? NEAR : 1 };
}
