/** The colours of frames, from shadow to highlight. */
export const T = {
  bronze: { deep: '#4a230c', mid: '#a9622c', light: '#f3be86' },
  silver: { deep: '#3d4651', mid: '#9fabb7', light: '#f5f8fb' },
  gold: { deep: '#5e3f04', mid: '#d4a017', light: '#fff3b0' },
  ruby: { deep: '#4d070c', mid: '#d8343a', light: '#ff9f95' },
  obsidian: { deep: '#050102', mid: '#2a0c10', light: '#8a3a40' },
  diamond: { deep: '#14465e', mid: '#6fcff5', light: '#effcff' },
  emerald: { deep: '#073a20', mid: '#26a862', light: '#b9f6d3' },
  royal: { deep: '#22104f', mid: '#6d36d6', light: '#dccbff' },
  steel: { deep: '#1c2229', mid: '#56616d', light: '#c9d1d9' },
};

export type Tier = keyof typeof T;
export type Colours = (typeof T)[Tier];

/** For emblems on obsidian, whose own colours would be invisible on the dark core. */
export const ember = { ...T.obsidian, mid: '#d8595a', light: '#ffdcc8' };

/** For emblems on steel, which would be grey on grey. */
export const polished = { ...T.steel, mid: '#a4b3c2', light: '#f3f7fa' };

export const lockedCore: Colours = { deep: '#1a1d21', mid: '#2a2f35', light: '#59626c' };

export function levelTier(level: number): Tier {
  if (level >= 30) return 'ruby';
  if (level >= 25) return 'royal';
  if (level >= 20) return 'diamond';
  if (level >= 15) return 'emerald';
  if (level >= 10) return 'gold';
  return level >= 5 ? 'silver' : 'bronze';
}
