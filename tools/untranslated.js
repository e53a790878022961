/**
 * Lists what the page says in English alone, and the file that its translation goes into: `npm run untranslated`, or
 * with an area, such as `npm run untranslated money`. Names and what only developers read are among it.
 */
import fs from 'node:fs';
import path from 'node:path';
import { build } from 'esbuild';
import { parseAst } from 'vitest/node';
import { LANGUAGES, textFiles, textsIn, textsOf } from './texts.js';

/** Where texts for players are written. */
const rooms = ['vobblehall', 'rampway', 'records', 'backend/content', 'backend/city/economy'];
/** What a template may be filled with. */
const fillings = ['7', '7 ¢', '7 $KORL', 'Home', 'Home.', ''];
/** A sentence, a title or a word with a capital letter. Codes and styles are none of these. */
const TEXT = /^(?![A-Z\d:;]+$)[^a-z]*[A-Z][a-z'’]*(?:[ .,!?…:]|$)/;
const NAMES =
  /@\w+|\$?KORL\b|Korl|Zezo|AVAX|NYSE|NFT|Nasdaq|Rampway|Bourseway|Avalanche|Zare Vurez|Zire Vivi|Vude Dadu|Vuvu Rud|Zera Rizo/g;

const outfile = '.build/translator.js';
await build({
  entryPoints: ['vobblehall/core/language/translator.ts'],
  outfile,
  bundle: true,
  format: 'esm',
});
/** @type {{ translator(language: string, texts: Record<string, string>): (english: string) => string }} */
const { translator } = await import(`../${outfile}`);
/** Says the spaces of each text alone, so that letters are left of what it doesn't know. */
const say = translator(
  'es',
  Object.fromEntries(
    Object.keys(textsIn('es')).map((english) => [english, `«${english.replace(/[a-z]/gi, '')}»`]),
  ),
);

/** @param {string} text */
function isKnown(text) {
  return !/[a-z]{2}/i.test(say(text).replace(NAMES, ''));
}

/**
 * A template as it may be read, with every filling at every place.
 * @param {string[]} pieces
 * @returns {string[]}
 */
function filled([first = '', ...others]) {
  if (!others.length) return [first];
  // Those with many places are filled alike, or there would be thousands.
  if (others.length > 4) return fillings.map((filling) => [first, ...others].join(filling));
  return filled(others).flatMap((rest) => fillings.map((filling) => first + filling + rest));
}

/**
 * Finds the texts in a part of a program's tree, cut where something is filled in.
 * @param {any} node
 * @returns {{ pieces: string[], start: number }[]}
 */
function textsBelow(node) {
  if (Array.isArray(node)) return node.flatMap(textsBelow);
  if (!node?.type || /^(TS\w*Type|TSTypeAliasDeclaration|TSInterface|Import|ExportAll)/.test(node.type))
    return [];
  const below = Object.values(node).flatMap((part) => (typeof part === 'object' ? textsBelow(part) : []));
  if (node.type === 'TemplateLiteral')
    return [
      { pieces: node.quasis.map((/** @type {any} */ part) => part.value.cooked), start: node.start },
      ...below,
    ];
  const isText = node.type === 'Literal' && typeof node.value === 'string';
  return isText ? [{ pieces: node.value.split(/\{\w+\}/), start: node.start }, ...below] : below;
}

/** @param {string} file */
function unknownIn(file) {
  const program = fs.readFileSync(file, 'utf8');
  return textsBelow(parseAst(program, { lang: 'ts' }).body)
    .filter(({ pieces }) => TEXT.test(pieces.join('#')) && !filled(pieces).some(isKnown))
    .map(
      ({ pieces, start }) => `${file}:${program.slice(0, start).split('\n').length}  ${pieces.join('{}')}`,
    );
}

/** @param {string} file */
function areaOf(file) {
  const names = file.split('/').map((name) => name.replace(/\.ts$/, ''));
  return names.find((name) => textFiles().includes(`${name}.json`)) ?? 'everywhere';
}

const [, , chosen] = process.argv;
// What neighbours say to each other stays as it is, like what players write.
const files = rooms
  .flatMap((room) =>
    fs.readdirSync(room, { recursive: true, encoding: 'utf8' }).map((file) => path.join(room, file)),
  )
  .filter((file) => /(?<!\.test)\.ts$/.test(file) && !/test-wallet|content\/neighbours/.test(file));
for (const name of textFiles()) {
  const area = path.parse(name).name;
  if (chosen && chosen !== area) continue;
  const missing = Object.entries(textsOf(name)).flatMap(([english, said]) =>
    LANGUAGES.filter((language) => !said[language]).map((language) => `${language} is missing: ${english}`),
  );
  const unknown = files.filter((file) => areaOf(file) === area).flatMap(unknownIn);
  const lines = [...missing, ...unknown];
  if (lines.length) console.log(`\npage/texts/${name}, ${lines.length} to add:\n  ${lines.join('\n  ')}`);
}
