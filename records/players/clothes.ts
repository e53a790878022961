/**
 * Sprites of players are grey, so that the game can colour them. Each atlas page has a mask: red is 20 times the
 * position in this list, from 1. Everything else keeps its colour.
 */
export const CLOTHES = [
  /** Hides what lies behind it, and isn't drawn itself. */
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

/** The shade of grey, for all three channels. */
export const GREY = 184;
