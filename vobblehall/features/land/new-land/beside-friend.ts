import { distance } from '../../../../records/land/land-sale.ts';
import { ISLAND } from '../../../../records/plots.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';

/** Up to this distance, a friend's land counts as near. In plots. */
const MAX_DISTANCE = 5;

/** Describes how close a plot is to a friend's land. Empty if it isn't. */
export function besideFriend(plot: Plot, friend: string) {
  const key = friend.toLowerCase();
  const friendsPlots = Object.values(ZEZO.map).filter(
    ({ x, handle }) => x < ISLAND && handle?.toLowerCase() === key,
  );
  const away = Math.min(...friendsPlots.map((own) => distance(own, plot)));
  if (away > MAX_DISTANCE) return '';
  return away > 1 ? 'near' : 'next to';
}
