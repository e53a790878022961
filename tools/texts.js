/**
 * What the page says in other languages. `page/texts/` has a file for each area of the game, and `everywhere.json` for
 * what several areas say and for what lies below them all.
 */
import fs from 'node:fs';

export const LANGUAGES = /** @type {const} */ (['es', 'zh']);

const folder = 'page/texts';

const names = fs.readFileSync('tools/names.txt', 'utf8').trim().replace(/[$.]/g, '\\$&').split('\n');
// "Zezo" is in "Zezo Manager".
names.sort((one, other) => other.length - one.length);
/** What every language says alike: players, and the names in `names.txt`. */
export const NAMES = new RegExp(`@\\w+|(?<!\\w)(?:${names.join('|')})(?!\\w)`, 'g');

/** @returns {Record<string, Partial<Record<'es' | 'zh', string>>>} what is said for each English text */
export function textsOf(/** @type {string} */ file) {
  return JSON.parse(fs.readFileSync(`${folder}/${file}`, 'utf8'));
}

export function textFiles() {
  return fs.readdirSync(folder).sort();
}

/** Every text of the game in one language, as the page loads them. */
export function textsIn(/** @type {'es' | 'zh'} */ language) {
  const texts = textFiles().flatMap((file) => Object.entries(textsOf(file)));
  return Object.fromEntries(
    texts.flatMap(([english, said]) => (said[language] ? [[english, said[language]]] : [])),
  );
}
