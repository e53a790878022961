/** What the Mayor can order for the whole city. */
export const ORD = {
  tourism: { icon: '🧳', title: 'Tourism boost', effect: '+10% rent for every business' },
  green: { icon: '🌳', title: 'Green city', effect: 'Parks reach further, pollution halved' },
  safety: { icon: '🛡️', title: 'Safe streets', effect: 'No fires or burglaries' },
  cheap_land: { icon: '🏷️', title: 'Cheap land', effect: 'Land costs 20% less' },
};
export type OrdinanceCode = keyof typeof ORD;
export const ordinanceCodes = Object.keys(ORD) as OrdinanceCode[];

/** Parks reach one plot further, and half of the smoke is gone. */
export const GREEN_CITY = { parkReach: 1, smoke: 0.5 };
