/** A clan's logo. The server only accepts the values below. */
export interface ClanLogo {
  /** Shape, frame and emblem. */
  s: string;
  t: string;
  g: string;
  /** An uploaded picture that replaces the emblem. */
  img?: string | null;
}

export const CLSHAPES = ['shield', 'hex', 'seal', 'round', 'diamond', 'octa'];

/** Frames, with the clan level that unlocks each. */
export const CLTIERS = new Map([
  ['bronze', 1],
  ['silver', 1],
  ['ruby', 1],
  ['steel', 1],
  ['gold', 3],
  ['emerald', 5],
  ['diamond', 10],
  ['royal', 15],
  ['obsidian', 20],
]);

export const CLGLYPHS = [
  'bull',
  'bear',
  'bell',
  'candles',
  'up',
  'facade',
  'peaks',
  'coin',
  'crown',
  'rocket',
  'moon',
  'gem',
  'flame',
  'target',
  'swords',
  'star',
  'eye',
  'whale',
  'ape',
  'chain',
  'ticker',
  'cup',
  'unicorn',
];

/** The path of an uploaded logo: `c/`, the account that uploaded it, and a name. */
export const LOGO_PATH = /^c\/([0-9a-f-]{36})\/[a-z0-9-]{8,40}\.(webp|png|jpg)$/;

/** The width and height of uploaded logos, in pixels. */
export const LOGO_SIZE = 256;
