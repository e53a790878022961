/*
 * Makes a company's logo, an emoji on a colored background, and its pitch as text that browsers
 * leave untranslated.
 */
import { el } from '../../../shared/elements.ts';

export function logoOf(emoji: string, color: string) {
  const logo = el('i', 'cxlogo', emoji);
  logo.style.background = color;
  return logo;
}

/** The founder's description, which is never translated. */
export function pitchOf(pitch: string) {
  const words = el('span', 'cxpitch', pitch);
  words.translate = false;
  return words;
}
