import { distance } from '../../../../records/land/land-sale.ts';
import { ISLAND } from '../../../../records/plots.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';

/** So far away, a friend's land is still seen beside a plot. */
const NEAR = 5;

/** How a plot lies to the land of a friend; nothing where they have none around. */
export function besideFriend(plot: Plot, friend: string) {
  const key = friend.toLowerCase();
  const theirs = Object.values(ZEZO.map).filter(
    ({ x, handle }) => x < ISLAND && handle?.toLowerCase() === key,
  );
  const away = Math.min(...theirs.map((own) => distance(own, plot)));
  if (away > NEAR) return '';
  return away > 1 ? 'near' : 'next to';
}
