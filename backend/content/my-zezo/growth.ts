import type { Milestone } from '../../../records/worlds/my-zezo/city.ts';

/** Side lengths in tiles, and the score that unlocks each. Good cities reach it before their land is full. */
export const land = { sizes: [24, 28, 32, 36, 40], unlock: [0, 1_200, 2_000, 3_000, 4_200] };

/** The score, the coins that it pays once, and a badge. */
export const milestones: Milestone[] = [
  { s: 100, c: 200, badge: null },
  { s: 300, c: 400, badge: null },
  { s: 700, c: 800, badge: 'Town planner' },
  { s: 1_300, c: 1_200, badge: null },
  { s: 2_200, c: 2_000, badge: 'Little metropolis' },
  { s: 3_500, c: 3_000, badge: null },
  { s: 5_500, c: 5_000, badge: 'Street genius' },
];

/** Points per like. Likes only count from players who are recognised as separate people. */
export const POINTS_PER_LIKE = 20;

/** The score that pays a full daily `myZezoTax` reward. Lower scores pay proportionally less. */
export const FULL_TAX_SCORE = 3_000;

export const weeklyRace = {
  prizes: [15_000, 9_000, 5_000],
  badge: 'Zezo star',
};
