/** Works of the Creator Studio: photos, memes and trading cards. Only cards store their texts separately. */
import { truncate } from '../text.ts';
import { isIntegerBetween, oneOf } from './input-checks.ts';
import { isSide, readPhoto } from './photos.ts';

export const PICTURES = ['photo', 'meme', 'card'] as const;
export type PictureKind = (typeof PICTURES)[number];

export const RARITIES = ['COMMON', 'RARE', 'EPIC', 'LEGENDARY'] as const;

/** The longest text, in characters. */
export const MAX_TEXT_LENGTH = 80;

export interface CardWords {
  title: string;
  sub: string;
  stars: number;
  rar: (typeof RARITIES)[number];
  bg: number;
  /** Whether the backdrop is left plain. */
  bare?: true;
}

export const NEW_CARD: CardWords = { title: '', sub: '', stars: 3, rar: 'RARE', bg: 2 };

/** Reads the texts of a card. Defaults replace invalid fields. */
export function cardFrom(input: unknown): CardWords {
  const { title, sub, stars, rar, bg, bare } = Object(input) as Record<string, unknown>;
  const wordsOf = (text: unknown) => (typeof text === 'string' ? truncate(text, MAX_TEXT_LENGTH) : '');
  return {
    title: wordsOf(title),
    sub: wordsOf(sub),
    stars: isIntegerBetween(stars, 1, 5) ? stars : NEW_CARD.stars,
    rar: oneOf(RARITIES, rar, NEW_CARD.rar),
    bg: isIntegerBetween(bg, 0, 7) ? bg : NEW_CARD.bg,
    ...(bare === true && { bare }),
  };
}

/** Reads a work of the studio, or an uploaded picture. */
export function readPicture({ studio, w, h, card }: Record<string, unknown>) {
  const mode = PICTURES.find((kind) => kind === studio);
  if (!mode) return readPhoto({ w, h });
  if (!isSide(w) || !isSide(h)) return null;
  return { studio: mode, cat: mode, w, h, ...(mode === 'card' && { card: cardFrom(card) }) };
}
