import type { Lay } from './strokes.ts';

/** A picture that stands so many plots from the green's corner. */
export type Thing = readonly [code: string, u: number, v: number, scale?: number];

/** What the city has laid out on land that nobody owns. */
export interface Green {
  /** Plots along each side. */
  size: readonly [across: number, down: number];
  lay?(lay: Lay): void;
  things: readonly Thing[];
}

export interface Greens {
  /** One of each in a block, as far as they fit, the largest first. Blocks side by side have others. */
  large: readonly [readonly Green[], readonly Green[]];
  /** Between those. */
  medium: readonly Green[];
  /** For a single plot. */
  small: readonly Green[];
  /** Beside a street, where the land is for sale. */
  lawns: readonly Green[];
}

export const single = (...things: Thing[]): Green => ({ size: [1, 1], things });
