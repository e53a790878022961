/** A phone or tablet: its pictures are larger than its fingers are fine, and its graphics are weaker. */
export const TOUCH = globalThis.matchMedia?.('(pointer: coarse)').matches ?? false;

/** The most device pixels that the map takes for each CSS pixel. */
export const DPRMAX = TOUCH ? 2 : 2.5;
