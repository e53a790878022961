/** Per player and map. Landmarks and vehicles are sold only once. */
export const MAX_BUILDINGS = 3;

/** The daily income of buildings and landmarks, as a share of their value. */
export const FAR_INCOME = 0.008;

export function xEarns(value: number) {
  return Math.round(value * FAR_INCOME);
}
