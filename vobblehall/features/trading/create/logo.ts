import { el } from '../../../shared/elements.ts';

/** A company's emoji on its colour. */
export function logoOf(emoji: string, color: string) {
  const logo = el('i', 'cxlogo', emoji);
  logo.style.background = color;
  return logo;
}

/** What a founder says of it, in their own words. */
export function pitchOf(pitch: string) {
  const words = el('span', 'cxpitch', pitch);
  words.translate = false;
  return words;
}
