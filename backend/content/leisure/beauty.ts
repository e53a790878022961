/** How the beauty contest rates a neighbourhood, a block of 8 × 8 plots. */

/** Points by kind of building. Decorations have a point for every 50 of their perk. */
export const beautyPoints = {
  perkAPoint: 50,
  park: 15,
  home: 10,
  shop: 3,
  service: 5,
  factory: -15,
  damaged: -15,
};

/** Each further copy of a building counts this much of the one before, to reward variety. */
const COPY_FACTOR = 0.8;

/** The points for `count` copies of a building. */
export function pointsForCopies(points: number, count: number) {
  return points < 0 ? points * count : (points * (1 - COPY_FACTOR ** count)) / (1 - COPY_FACTOR);
}
