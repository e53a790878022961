import { vxRGB } from '../../../../records/creations/voxels.ts';

export const BLACK = '#1b1c20';
export const GOLD = '#e8b923';
export const GRASS = '#6cc551';
export const PAVING = '#d9cdb4';
export const STONE = '#d6d2c6';
export const POOL = '#2fb4f2';
/** The colour of windows that are always lit. */
export const WARM = '#f0a94a';

/** Steps of this angle distribute things evenly around a stem. */
export const GOLDEN_ANGLE = 2.399963;

/** Mixes two colours. `share` is the amount of the second one. */
export function mixed(colour: string, other: string, share: number) {
  const [from, to] = [vxRGB(colour), vxRGB(other)];
  const channel = (at: 0 | 1 | 2) => Math.round(from[at] + (to[at] - from[at]) * share);
  return `#${([0, 1, 2] as const).map((at) => channel(at).toString(16).padStart(2, '0')).join('')}`;
}

export function lighter(colour: string, share: number) {
  return mixed(colour, '#ffffff', share);
}

export function darker(colour: string, share: number) {
  return mixed(colour, '#000000', share);
}
