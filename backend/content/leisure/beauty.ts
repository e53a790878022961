/** How the judges see a neighbourhood, a block of 8 × 8 plots. */

/** Points for a building, by what it is. A decoration has a point for every 50 of its perk. */
export const beautyPoints = {
  perkAPoint: 50,
  park: 15,
  home: 10,
  shop: 3,
  service: 5,
  factory: -15,
  damaged: -15,
};

/** Every further one of the same code counts so much of the one before: a mix is what makes a street pretty. */
const REPEATED = 0.8;

/** What one code brings that stands there `count` times. */
export function together(points: number, count: number) {
  return points < 0 ? points * count : (points * (1 - REPEATED ** count)) / (1 - REPEATED);
}
