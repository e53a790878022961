/** New players' needs only fall after they have first taken care of them. */
export const ON_ARRIVAL = 33;
/** `REST` is the hours until an action can be repeated. */
export const FILLS = 50;
export const REST = 8;
/** Points for a minute in company or of dancing. */
export const FILLS_A_MINUTE = 5;
const FALLS_AN_HOUR = 2;

export function levelAfter(level: number, hours: number) {
  return Math.max(0, Math.round(level - FALLS_AN_HOUR * hours));
}

/** The bonus on every rent: 0.1 % for each point above 50. */
export function moodBonus(mood: number) {
  return Math.max(0, mood - 50) / 1000;
}
