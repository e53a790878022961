import type { Fill } from './strokes.ts';

/** A sprite at (u, v), in plots from the green's corner. */
export type Thing = readonly [code: string, u: number, v: number, scale?: number];

/** A garden, park or courtyard on unowned land. */
export interface Green {
  size: readonly [across: number, down: number];
  paint?(fill: Fill): void;
  things: readonly Thing[];
}

export interface Greens {
  /** One of each per block, if it fits. The largest comes first. Neighbouring blocks use different lists. */
  large: readonly [readonly Green[], readonly Green[]];
  /** For the gaps between the large ones. */
  medium: readonly Green[];
  /** For single plots. */
  small: readonly Green[];
  /** For land that the player may want to buy, which has to look free. */
  lawns: readonly Green[];
}

export const single = (...things: Thing[]): Green => ({ size: [1, 1], things });
