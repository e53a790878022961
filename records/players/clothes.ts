/**
 * Players' pictures are made in grey, for the game to colour. Beside each page with them lies one that tells what its
 * pixels show: red is the part in this list, from 1 on, in steps of 20. Whatever is none of them keeps its colour.
 */
export const CLOTHES = [
  /** Covers what lies behind it, and isn't drawn itself. */
  'cover',
  'skin',
  'hair',
  'top',
  'trousers',
  'shoes',
  'shirt',
  'tie',
  'lens',
] as const;
export const CLOTHES_STEP = 20;

export type BodyPart = (typeof CLOTHES)[number];

/** The grey, for red, green and blue alike. */
export const GREY = 184;
