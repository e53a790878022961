import type { EarnState } from '../../../../records/money/earning.ts';

/** Fills one place of the panel. What it adds is shown once all of it is there. */
type Fill = (part: HTMLElement, earn: EarnState) => void;

/** The panel from top to bottom: first what can be taken now. */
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

/** A way to earn fills its place, or leaves nothing there: `earnPlaces.tasks = (part, earn) => …`. */
export const earnPlaces: Partial<Record<(typeof PLACES)[number], Fill>> = {};
