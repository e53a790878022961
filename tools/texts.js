/** Translations. `page/texts/` has a file for each area of the game, and `everywhere.json` for shared texts. */
import fs from 'node:fs';

export const LANGUAGES = /** @type {const} */ (['es', 'zh']);

const folder = 'page/texts';

const names = fs.readFileSync('tools/names.txt', 'utf8').trim().replace(/[$.]/g, '\\$&').split('\n');
// Longest first, as "Zezo" is also in "Zezo Manager".
names.sort((one, other) => other.length - one.length);
/** What isn't translated: players' names, wallet addresses such as 0x77ef…f535, and the names in `names.txt`. */
export const NAMES = new RegExp(`@\\w+|0x[\\da-f]+…[\\da-f]*|(?<!\\w)(?:${names.join('|')})(?!\\w)`, 'g');

/** @returns {Record<string, Partial<Record<'es' | 'zh', string>>>} the translations of each English text */
export function textsOf(/** @type {string} */ file) {
  return JSON.parse(fs.readFileSync(`${folder}/${file}`, 'utf8'));
}

export function textFiles() {
  return fs.readdirSync(folder).sort();
}

/** All texts of the game in one language, as the page loads them. */
export function textsIn(/** @type {'es' | 'zh'} */ language) {
  const texts = textFiles().flatMap((file) => Object.entries(textsOf(file)));
  return Object.fromEntries(
    texts.flatMap(([english, said]) => (said[language] ? [[english, said[language]]] : [])),
  );
}
