import { reward } from '../../backend/city/economy/rewards.ts';
import { warParts } from '../../backend/content/clans/clan-wars.ts';

/** The daily share of a week in which the clan wins half of the districts, and more than any other clan. */
export function weekOfWars(level: number) {
  const parts = 6 * warParts.district + 2 * warParts.middleDistrict + warParts.mostDistricts;
  return reward('clanFights', level, parts) / 7;
}
