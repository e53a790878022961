/**
 * A number as English writes it, with the letter of a large one or of a time: 1,500 or 1.2M or the 2 of 2h. What
 * belongs to a word is none.
 */
export const NUMBER = /(?<![\w@])(?:\d{1,3}(?:,\d{3})+|\d+)(?:\.\d+)?[KM]?(?![A-Z\d]|\w\w)/g;

/** Writes the numbers of an English text as a language does, the page's own if none is given. */
export function localNumbers(text: string, language = pageLanguage()) {
  return text.replace(NUMBER, (number) => swapSigns(number, language));
}

/** Spanish exchanges the two signs in a number. Chinese writes numbers as English does. */
export function swapSigns(number: string, language = pageLanguage()) {
  return language === 'es' ? number.replace(/[.,]/g, (sign) => (sign === ',' ? '.' : ',')) : number;
}

function pageLanguage() {
  return globalThis.document?.documentElement?.lang;
}
