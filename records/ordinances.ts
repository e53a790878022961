export const ORD = {
  tourism: { icon: '🧳', title: 'Tourism boost', effect: '+10% rent for every business' },
  green: { icon: '🌳', title: 'Green city', effect: 'Parks reach further, pollution halved' },
  safety: { icon: '🛡️', title: 'Safe streets', effect: 'No fires or burglaries' },
  cheap_land: { icon: '🏷️', title: 'Cheap land', effect: 'Land costs 20% less' },
};
export type OrdinanceCode = keyof typeof ORD;
export const ordinanceCodes = Object.keys(ORD) as OrdinanceCode[];

/** The extra reach of parks in plots, and the factor for the smoke of factories. */
export const GREEN_CITY = { parkReach: 1, smoke: 0.5 };
