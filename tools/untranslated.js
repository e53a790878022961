/**
 * Lists texts that only exist in English, and the file for their translation: `npm run untranslated`, or for one area
 * `npm run untranslated money`. `names.txt` lists names that aren't translated.
 */
import fs from 'node:fs';
import path from 'node:path';
import { installPackages } from './install.js';
import { LANGUAGES, NAMES, textFiles, textsIn, textsOf } from './texts.js';

installPackages();
const { build } = await import('esbuild');
const { parseAst } = await import('vitest/node');

/** Folders with texts for players. */
const rooms = [
  'vobblehall',
  'rampway',
  'records',
  'contracts',
  'backend/content',
  'backend/city',
  'backend/features',
];
/** Files without texts to translate: AI neighbours' messages, texts for developers, floor plans, studios' words. */
const OTHERS =
  /test-wallet|perf-meter|opened-as|proof\.ts|content\/(?:events|neighbours|lakes\/houses|agents\/network|trading\/(?:create|memes|talk))|city\/founding|chat\/\w*talk|generator\/\w+\.ts/;
/** Sample values for the gaps in a template. */
const SAMPLES = ['7', '7 ¢', '7 $KORL', 'Home', ''];
/** Stands for a gap in a text. */
const GAP = '\0';

/** Matches sentences, titles and capitalised words, but no codes and styles. */
const TEXT = /^(?![A-Z\d:;]+$|.*\bserif$|\/\*|\(m\w\w-)[^a-z]*[A-Z][a-z'’]*(?:[ .,!?…:]|$)/;
/** Matches words that only occur in sentences. */
const SMALL_WORDS =
  /^(?!\(m\w\w-|\/\*)[^<={;]*(?:^| )(?:an?|the|of|to|in|on|at|for|with|by|from|and|or|is|are|was|has|have|your?|its?|not?|more|per)(?= [^<={;]*$)/;
/** Functions with an argument's position, and names of variables and fields, whose texts players read. */
const READ =
  /^(?:el 2|toast 0|v3Btn 1|v3Head 1|kv [01]|figure [123]|explained 2|textContent|ariaLabel|placeholder|title|subtitle|text|yes|no)$/;
/** The same for texts that players never read, such as errors, names of styles and search words. */
const UNREAD =
  /^(?:\w*Error \d|(?:error|warn|log|complain|vary|after|wrap|addToCard|attempt\w*|clearWithPlayer|closest|\w*uerySelector\w*|startup|betweenFrames|withdrawNotices|openSection|onChain|pay\w*|write\w*|sector|tryOrLog|tryInSavepoint|tryAllOrEach|inBatches|mayAppear|forgetShown|beforeNotification) \d|(?:folded|explained) 1|el [01]|words|about|source|kind|key|code|weeks|eventName|ribbon|tradeType|FIRST_NAMES|LAST_NAMES|SIGNS|className|\w*font|\w*FONT|[aA]uthorization)$/;

const outfile = '.build/translator.js';
await build({
  entryPoints: ['vobblehall/core/language/translator.ts'],
  outfile,
  bundle: true,
  format: 'esm',
});
/** @type {{ translator(language: string, texts: Record<string, string>): (english: string) => string }} */
const { translator } = await import(`../${outfile}`);
const known = Object.keys(textsIn('es'));
/** Replaces known texts by their gaps, so that only unknown texts have letters left. */
const say = translator(
  'es',
  Object.fromEntries(known.map((english) => [english, `«${english.replace(/[a-z]/gi, '')}»`])),
);

/** @param {string} text */
function isSaid(text) {
  return !/[a-z]{2}/i.test(say(text).replace(NAMES, ''));
}

/**
 * All variants of a template, with every sample value in every gap.
 * @param {string[]} pieces
 * @returns {string[]}
 */
function filled([first = '', ...others]) {
  if (!others.length) return [first];
  // With many gaps, all get the same value. Otherwise, there would be thousands of variants.
  if (others.length > 4) return SAMPLES.map((filling) => [first, ...others].join(filling));
  return filled(others).flatMap((rest) => SAMPLES.map((filling) => first + filling + rest));
}

/**
 * Whether a known text fits a template: "Pay {} and hire" may be translated as "Pay # $KORL and hire".
 * @param {string[]} pieces
 */
function isLikeKnown(pieces) {
  const [first = '', ...others] = pieces.map((piece) => piece.replace(/[.*+?^${}()|[\]\\]/g, '\\$&'));
  if (pieces.length < 2 || !/[a-z]{3}.* .*[a-z]{3}/i.test(pieces.join(''))) return false;
  const pattern = new RegExp(`^${[first.replace(/^[^A-Za-z]+/, ''), ...others].join('.+')}$`);
  return known.some((english) => pattern.test(english));
}

/**
 * Whether it is a part of a known sentence, such as " and a free plot!".
 * @param {string} text
 */
function isPartOfKnown(text) {
  const letters = text.replace(/[^a-z]/gi, '');
  if (/^[A-Z]/.test(text) || letters.length < 7 || !/[a-z\0] /.test(text)) return false;
  const pieces = text
    .trim()
    .replace(/\d+(?:[,.]\d+)*/g, '#')
    .split(GAP);
  const pattern = new RegExp(pieces.map((piece) => piece.replace(/[.*+?^${}()|[\]\\]/g, '\\$&')).join('.+'));
  return known.some((english) => pattern.test(english));
}

/** @param {string} text */
function isKnown(text) {
  const whole = text.split(GAP);
  if (filled(whole).some(isSaid) || isLikeKnown(whole) || isPartOfKnown(text)) return true;
  const parts = text.split(/ · |\n+|(?<=[.!?]) /);
  return parts.length > 1 && parts.every(isKnown);
}

/** @param {any} node */
function nameOf(node) {
  return node.name ?? node.property?.name ?? node.value ?? '';
}

/**
 * The gap for an inserted value. `counted(votes, 'vote')` also inserts the word, as a singular or a plural.
 * @param {any} filling
 * @param {string} end
 */
function spaceFor(filling, end) {
  if (!filling) return '';
  const isCounted = filling.type === 'CallExpression' && nameOf(filling.callee) === 'counted';
  return isCounted ? `${GAP} ${nameOf(filling.arguments[1])}${end}` : GAP;
}

/**
 * Finds the texts in a syntax tree, and where each is used.
 * @param {any} node
 * @param {string} place
 * @returns {{ text: string, start: number, place: string }[]}
 */
function textsBelow(node, place = '') {
  if (Array.isArray(node)) return node.flatMap((part) => textsBelow(part, place));
  if (!node?.type || /^(?:TS\w*Type|TSTypeAlias|TSInterface|TSModule|Import|ExportAll)/.test(node.type))
    return [];
  const { type, start } = node;
  if (type === 'Literal' && typeof node.value === 'string')
    return [{ text: node.value.replace(/\{\w+\}/g, GAP), start, place }];
  if (type === 'TemplateLiteral') {
    const read = (/** @type {string} */ end) =>
      node.quasis
        .map(
          (/** @type {any} */ part, /** @type {number} */ at) =>
            part.value.cooked + spaceFor(node.expressions[at], end),
        )
        .join('');
    const forms = [...new Set([read('s'), read('')])].map((text) => ({ text, start, place }));
    // Single words in a gap are checked as a part of the whole sentence.
    return [...forms, ...textsBelow(node.expressions, READ.test(place) ? '' : place)];
  }
  // SQL and markup.
  if (type === 'TaggedTemplateExpression') return textsBelow(node.quasi.expressions);
  if (type === 'CallExpression' || type === 'NewExpression') {
    const given = node.arguments.flatMap((/** @type {any} */ part, /** @type {number} */ index) =>
      textsBelow(part, `${nameOf(node.callee)} ${index}`),
    );
    return [...textsBelow(node.callee, place), ...given];
  }
  if (type === 'Property') return textsBelow(node.value, nameOf(node.key));
  if (type === 'VariableDeclarator') return textsBelow(node.init, nameOf(node.id));
  if (type === 'AssignmentExpression') return textsBelow(node.right, nameOf(node.left));
  if (type === 'MemberExpression') return textsBelow(node.object, place);
  if (type === 'SwitchCase') return textsBelow(node.consequent);
  if (type === 'BinaryExpression' && node.operator !== '+') return [];
  return Object.values(node).flatMap((part) => (typeof part === 'object' ? textsBelow(part, place) : []));
}

/** @param {string} file */
function unknownIn(file) {
  const program = fs.readFileSync(file, 'utf8');
  return textsBelow(parseAst(program, { lang: 'ts' }).body)
    .filter(({ text, place }) => {
      const isText =
        TEXT.test(text) || SMALL_WORDS.test(text) || (READ.test(place) && /[a-z]{2}/i.test(text));
      return isText && !UNREAD.test(place) && !isKnown(text);
    })
    .map(({ text, start }) => {
      const line = program.slice(0, start).split('\n').length;
      return `${file}:${line}  ${text.replaceAll(GAP, '{}').replaceAll('\n', '\\n')}`;
    });
}

/** @param {string} file */
function areaOf(file) {
  const parts = file.split('/').map((name) => name.replace(/\.ts$/, ''));
  return parts.find((name) => textFiles().includes(`${name}.json`)) ?? 'everywhere';
}

const [, , chosen] = process.argv;
const files = rooms
  .flatMap((room) =>
    fs.readdirSync(room, { recursive: true, encoding: 'utf8' }).map((file) => path.join(room, file)),
  )
  .filter((file) => /(?<!\.test)\.ts$/.test(file) && !OTHERS.test(file));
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
