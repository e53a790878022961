import { whenIdle } from '../idle.ts';
import { part } from '../parts.ts';

export const badges = part(() => import('./badges.ts'));

/** Badges aren't visible at first, so they load while the page is idle. */
export function install() {
  whenIdle(badges.load);
}
