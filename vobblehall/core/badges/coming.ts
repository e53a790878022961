import { whenIdle } from '../idle.ts';
import { part } from '../parts.ts';

/** Whoever can't wait brings them. */
export const badges = part(() => import('./badges.ts'));

/** The first look has no badges: they come while the page rests. */
export function install() {
  whenIdle(badges.bring);
}
