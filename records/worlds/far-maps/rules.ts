/** Of each player on each far map. Landmarks and vehicles are sold once to everybody. */
export const MOST_BUILDINGS = 3;

/** What buildings and landmarks there bring every day, as a part of what they are worth. */
export const FAR_INCOME = 0.008;

export function xEarns(value: number) {
  return Math.round(value * FAR_INCOME);
}
