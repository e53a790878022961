import { type Point, squareBehind } from '../plots/ground.ts';

/** `part` is the code of a building's other plots. The first four stand around the central circus. */
const large: [code: string, part: string, front: Point][] = [
  ['citybank', 'cb_part', { x: 38, y: 30 }],
  ['cityhall', 'ch_part', { x: 42, y: 30 }],
  ['nasdaqtower', 'nq_part', { x: 38, y: 34 }],
  ['tradecenter', 'tc_part', { x: 42, y: 34 }],
  ['realtor', 'rl_part', { x: 54, y: 18 }],
  ['buildercentre', 'bc_part', { x: 18, y: 34 }],
  ['launchhq', 'lh_part', { x: 30, y: 30 }],
  ['tradefloorhq', 'tf_part', { x: 30, y: 34 }],
  ['zirozida', 'mm_lot', { x: 42, y: 58 }],
];

export const landmarks: (Point & { item: string })[] = [
  ...large.flatMap(([code, part, front]) =>
    squareBehind(front, 3).map((point, index) => ({ ...point, item: index ? part : code })),
  ),
  { x: 40, y: 36, item: 'bullparks' },
  { x: 38, y: 22, item: 'tradehouse' },
];

/** Wall Street, Market Square and the plot of the hotel. */
export const SQUARES: Point[] = [
  { x: 35, y: 35 },
  { x: 35, y: 19 },
  { x: 43, y: 35 },
];

/** Blocks claimed by clans. Each has a square in the middle. */
export const CLAN_BLOCKS = [2, 11, 14, 15, 23, 42, 47, 54, 55, 58, 60, 69, 77, 25, 52];
