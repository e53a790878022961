/** What the fights of clans pay. */

import { reward } from '../../backend/city/economy/rewards.ts';
import { warParts } from '../../backend/content/clans/clan-wars.ts';

/** A seventh of what half of the districts bring, and the most of all. */
export function weekOfWars(level: number) {
  const parts = 6 * warParts.district + 2 * warParts.middleDistrict + warParts.mostDistricts;
  return reward('clanFights', level, parts) / 7;
}
