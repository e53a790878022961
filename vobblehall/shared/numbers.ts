/** Matches numbers in English notation, such as 1,500, 1.2M or the 2 of 2h. Ignores digits that belong to a word. */
export const NUMBER = /(?<![\w@])(?:\d{1,3}(?:,\d{3})+|\d+)(?:\.\d+)?[KM]?(?![A-Z\d]|\w\w)/g;

/** Converts the numbers in an English text to the notation of a language, by default the page's. */
export function localNumbers(text: string, language = pageLanguage()) {
  return text.replace(NUMBER, (number) => swapSigns(number, language));
}

/** Spanish swaps comma and point. Chinese uses the English notation. */
export function swapSigns(number: string, language = pageLanguage()) {
  return language === 'es' ? number.replace(/[.,]/g, (sign) => (sign === ',' ? '.' : ',')) : number;
}

function pageLanguage() {
  return globalThis.document?.documentElement?.lang;
}
