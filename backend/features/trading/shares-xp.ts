import { dayOf } from '../../../records/day.ts';
import { XP } from '../../../records/players/experience.ts';
import type { Call, Player } from '../../define.ts';
import { giveXp } from '../players/levels/experience.ts';

/** Trading memes, baskets or companies brings experience points once a day, for all of them together. */
export function xpForShares(call: Call, me: Player) {
  return giveXp(call, me, { source: 'trading shares', occasion: dayOf(call.now), xp: XP.shares });
}
