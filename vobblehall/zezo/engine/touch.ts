/** A phone or tablet: its pictures are larger than its fingers are fine, and its graphics are weaker. */
export const TOUCH = globalThis.matchMedia?.('(pointer: coarse)').matches ?? false;
