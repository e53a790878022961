import { TIERS } from '../../../records/wallet/holdings.ts';
import { roundTo } from './amounts.ts';

/** The net worth that each level needs, and the plots that it allows. */
export const levels: [worth: number, plots: number][] = [
  [0, 4],
  [15_000, 5],
  [28_000, 6],
  [45_000, 7],
  [68_000, 8],
  [95_000, 9],
  [140_000, 10],
  [210_000, 11],
  [310_000, 12],
  [410_000, 13],
  [520_000, 14],
  [700_000, 15],
  [870_000, 16],
  [1_030_000, 17],
  [1_170_000, 18],
  [1_330_000, 19],
  [1_550_000, 20],
  [1_800_000, 21],
  [2_100_000, 22],
  [2_600_000, 24],
  [3_250_000, 26],
  [4_200_000, 28],
  [5_100_000, 30],
  [6_300_000, 32],
  [8_400_000, 34],
  [11_000_000, 36],
  [13_500_000, 38],
  [17_000_000, 40],
  [20_500_000, 49],
  [24_500_000, 80],
  [28_500_000, 130],
  [60_000_000, 225],
];

export function levelOf(worth: number) {
  return levels.filter(([needed]) => worth >= needed).length;
}

/** Benefits by tier. Tier 0 is for players who hold too little $KORL. */
export const holderTiers = [{ hold: 0, rent: 0, plots: 0, bell: 1 }, ...TIERS];

export function tierOf(hold: number) {
  return TIERS.filter((tier) => hold >= tier.hold).length;
}

export function plotLimit(level: number, tier = 0) {
  return (levels[level - 1]?.[1] ?? 0) + (holderTiers[tier]?.plots ?? 0);
}

/** The usual income of a player of this level in a day. Most rewards are fractions of it. */
export function usualDay(level: number) {
  return roundTo(100, 5_000 * 1.18 ** (level - 1));
}
