/** How players' needs fall and fill, and what a good mood is worth. */

/** Nobody arrives rested. It stays like this until it is first looked after, as newcomers have other things to do. */
export const ON_ARRIVAL = 33;
/** What an action fills up, and the hours until it can be done again. */
export const FILLS = 50;
export const REST = 8;
/** What a minute in company, or of dancing, fills up. */
export const FILLS_A_MINUTE = 5;
const FALLS_AN_HOUR = 2;

export function levelAfter(level: number, hours: number) {
  return Math.max(0, Math.round(level - FALLS_AN_HOUR * hours));
}

/** What a mood adds to every rent, as a share: 0.1 % for each point above the middle. */
export function moodBonus(mood: number) {
  return Math.max(0, mood - 50) / 1000;
}
