import type { EarnState } from '../../../../records/money/earning.ts';

/** Fills one part of the Earn screen. If it throws, the part is left out. */
type Fill = (part: HTMLElement, earn: EarnState) => void;

/** The parts of the Earn screen, from top to bottom. */
export const PLACES = [
  'boost',
  'daily reward',
  'trading',
  'tasks',
  'first steps',
  'more ways',
  'map income',
  'map awards',
  'wallet bonus',
  'savings',
] as const;

/** Features fill their part, such as `earnPlaces.tasks = (part, earn) => …`. */
export const earnPlaces: Partial<Record<(typeof PLACES)[number], Fill>> = {};
