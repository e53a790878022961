import { CHEAP_LAND } from './land/land-price.ts';
import { percent } from './text.ts';

/** Added to the rent of every business, as a share. */
export const TOURISM_RENT = 0.1;

export const ORD = {
  tourism: {
    icon: '🧳',
    title: 'Tourism boost',
    effect: `+${percent(TOURISM_RENT)} rent for every business`,
  },
  green: { icon: '🌳', title: 'Green city', effect: 'Parks reach further, pollution halved' },
  safety: { icon: '🛡️', title: 'Safe streets', effect: 'No fires or burglaries' },
  cheap_land: { icon: '🏷️', title: 'Cheap land', effect: `Land costs ${percent(CHEAP_LAND)} less` },
};
export type OrdinanceCode = keyof typeof ORD;
export const ordinanceCodes = Object.keys(ORD) as OrdinanceCode[];

/** Hours until the mayor can sign the next ordinance. */
export const ORDINANCE_HOURS = 24;

/** The extra reach of parks in plots, and the factor for the smoke of factories. */
export const GREEN_CITY = { parkReach: 1, smoke: 0.5 };
