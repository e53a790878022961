/**
 * Lists texts that only exist in English, and the file for their translation: `npm run untranslated`, or for one area
 * `npm run untranslated money`. Exits with 1 if there are any, which fails the tests. `names.txt` lists names that
 * aren't translated.
 */
import fs from 'node:fs';
import path from 'node:path';
import { installPackages } from './install.js';
import { LANGUAGES, NAMES, textFiles, textsIn, textsOf } from './texts.js';

installPackages();
const { build } = await import('esbuild');
const { parseAst } = await import('vitest/node');

/** Folders with texts for players. */
const folders = [
  'vobblehall',
  'rampway',
  'records',
  'contracts',
  'backend/content',
  'backend/city',
  'backend/features',
];
/** Files without texts to translate: AI players' messages, texts for developers, floor plans, studios' words. */
const OTHERS =
  /test-wallet|perf-meter|opened-as|proof\.ts|content\/(?:events|neighbours|lakes\/houses|agents\/network|trading\/(?:create|memes|talk))|city\/founding|chat\/\w*talk|generator\/\w+\.ts/;
/** Sample values for the gaps in a template. */
const SAMPLES = ['7', '7,7', '7 ¢', '7 $KORL', 'Home', ''];
/** Stands for a gap in a text. */
const GAP = '\0';

/** Matches sentences, titles and capitalised words, but no codes and styles. */
const TEXT =
  /^(?![A-Z\d:;]+$|.*\0[A-Z]\w*$|[Tt]he \0$|.*\bserif$|\/\*|\(m\w\w-)[^a-z]*[A-Z][a-z'’]*(?:[ .,!?…:]|$)/;
/** Matches words that only occur in sentences. */
const SMALL_WORDS =
  /^(?!\(m\w\w-|\/\*|the \0$)[^<={;]*(?:^| )(?:an?|the|of|to|in|on|at|for|with|by|from|and|or|is|are|was|has|have|your?|its?|not?|more|per)(?= [^<={;]*$)/;
/** Functions with an argument's position, and names of variables and fields, whose texts players read. */
const READ =
  /^(?:el 2|toast 0|v3Btn 1|v3Head 1|kv [01]|figure [123]|explained 2|textContent|ariaLabel|placeholder|title|subtitle|text|yes|no)$/;
/** The same for texts that players never read, such as errors, names of styles and search words. */
const UNREAD =
  /^(?:\w*Error \d|(?:error|warn|log|complain|vary|after|wrap|addToCard|attempt\w*|clearOnPlayerChange|closest|\w*uerySelector\w*|startup|betweenFrames|withdrawNotices|openSection|onChain|pay\w*|write\w*|sector|tryOrLog|tryInSavepoint|tryAllOrEach|inBatches|mayAppear|forgetShown|beforeNotification) \d|(?:insert|fill|join|replace|includes|startsWith|parse|awaitService) 0|markPrice 1|(?:folded|explained) 1|el [01]|words|about\w*|post\w*|source|kind|PLACES|ACTIVITY|RECEIVED|key|code|weeks|eventName|ribbon|tradeType|FIRST_NAMES|LAST_NAMES|SIGNS|className|\w*font|\w*FONT|[aA]uthorization)$/;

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
 * Whether a template is known with any sample values in its gaps.
 * @param {string[]} pieces
 * @returns {boolean}
 */
function isSaidFilled([first = '', second, ...others]) {
  if (second === undefined) return isSaid(first);
  // With many gaps, all get the same value. Otherwise, there would be thousands of variants.
  if (others.length > 2) return SAMPLES.some((filling) => isSaid([first, second, ...others].join(filling)));
  return SAMPLES.some((filling) => isSaidFilled([first + filling + second, ...others]));
}

/**
 * Whether a known text fits a template: "Pay {} and hire" may be translated as "Pay # $KORL and hire".
 * @param {string[]} pieces
 */
function isLikeKnown(pieces) {
  const [first = '', ...others] = pieces.map((piece) => piece.replace(/[.*+?^${}()|[\]\\]/g, '\\$&'));
  if (pieces.length < 2 || !/[a-z]{3}.* .*[a-z]{3}/i.test(pieces.join(''))) return false;
  const pattern = new RegExp(`^${[first.replace(/^[^A-Za-z]+/, ''), ...others].join('.+')}$`);
  return known.some((english) => pattern.test(english) || pattern.test(`${english}.`));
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
  if (isSaidFilled(whole) || isLikeKnown(whole) || isPartOfKnown(text)) return true;
  // The first gap may be an icon.
  if (text.startsWith(`${GAP} `) && isKnown(text.slice(2))) return true;
  // Features make sentences of promises, such as "stay in the top 3".
  if (/^[a-z].* /.test(text) && isSaid(`${text.charAt(0).toUpperCase()}${text.slice(1)}.`)) return true;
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

/** Limits the variants of a sentence. */
const MAX_VARIANTS = 100;
/** What functions of the page and the server write, as samples. */
const FORMATS = new Map([
  ['usd', '$7'],
  ['pct', '+7%'],
  ['xPct', '7%'],
  ['coins', '7 ¢'],
  ['inKorl', '7 $KORL'],
  ['dur', '7h 7m'],
  ['timeUntil', '7h 7m'],
  ['minutesLeft', '7h 7m'],
]);

/**
 * All sentences that an expression can build from texts of its file, such as "Sound on." and "Sound off.", with the
 * positions of these texts.
 * @typedef {{ text: string, starts: number[] }} Variant
 * @param {any} node
 * @param {Map<string, any[]>} constants
 * @returns {Variant[]}
 */
function variantsOf(node, constants, depth = 0) {
  const inner = (/** @type {any} */ part) => variantsOf(part, constants, depth + 1);
  const unknown = [{ text: GAP, starts: [] }];
  if (!node || depth > 12) return unknown;
  const { type, start } = node;
  if (type === 'Literal' && typeof node.value === 'string') return [{ text: node.value, starts: [start] }];
  if (type === 'TemplateLiteral') {
    const pieces = node.quasis.flatMap((/** @type {any} */ part, /** @type {number} */ at) => [
      [{ text: part.value.cooked, starts: [start] }],
      ...(node.expressions[at] ? [inner(node.expressions[at])] : []),
    ]);
    return pieces.reduce(joined);
  }
  if (type === 'BinaryExpression' && node.operator === '+')
    return joined(inner(node.left), inner(node.right));
  if (type === 'ConditionalExpression') return [...inner(node.consequent), ...inner(node.alternate)];
  if (type === 'LogicalExpression') {
    const first = node.operator === '&&' ? [{ text: '', starts: [] }] : inner(node.left);
    return [...first, ...inner(node.right)];
  }
  if (type === 'MemberExpression' && node.object.type === 'ObjectExpression')
    return node.object.properties.flatMap((/** @type {any} */ { value }) => inner(value));
  if (type === 'Identifier') return constants.get(node.name)?.flatMap(inner) ?? unknown;
  const format = type === 'CallExpression' && FORMATS.get(nameOf(node.callee));
  if (format) return [{ text: format, starts: [] }];
  // Lists, such as "7 / 7 / 7".
  if (type === 'CallExpression' && nameOf(node.callee) === 'join')
    return [{ text: Array(3).fill('7').join(node.arguments[0]?.value), starts: [] }, ...unknown];
  if (type === 'CallExpression' && nameOf(node.callee) === 'counted')
    return ['1 ', '7 '].flatMap((count) =>
      inner(node.arguments[1]).map(({ text, starts }) => ({
        text: `${count}${text}${count === '7 ' ? 's' : ''}`,
        starts,
      })),
    );
  if (type === 'CallExpression') {
    const results = constants.get(nameOf(node.callee)) ?? [];
    // Such as `ofPrizes('AVAX prizes', 'weekly race')`, which returns one of them.
    const texts = node.arguments.filter((/** @type {any} */ part) => part.type === 'Literal');
    return [...results, ...texts].flatMap(inner).concat(unknown);
  }
  return unknown;
}

/** @type {(first: Variant[], second: Variant[]) => Variant[]} */
function joined(first, second) {
  return first
    .flatMap((one) =>
      second.map((other) => ({ text: one.text + other.text, starts: [...one.starts, ...other.starts] })),
    )
    .slice(0, MAX_VARIANTS);
}

/**
 * Finds constants, results of functions, and sentences in a syntax tree.
 * @param {any} node
 * @param {{ constants: Map<string, any[]>, sentences: any[], imports: any[] }} found
 */
function collect(node, found, name = '') {
  if (Array.isArray(node)) for (const part of node) collect(part, found, name);
  if (!node?.type) return found;
  const { type, id, init } = node;
  const add = (/** @type {string} */ key, /** @type {any} */ value) =>
    value && found.constants.set(key, [...(found.constants.get(key) ?? []), value]);
  if (type === 'VariableDeclarator' && id.type === 'ArrayPattern' && init?.type === 'ArrayExpression')
    for (const [at, each] of id.elements.entries()) add(nameOf(each ?? {}), init.elements[at]);
  else if (type === 'VariableDeclarator') add(id.name, init);
  if (type === 'ReturnStatement') add(name, node.argument);
  if (type === 'TemplateLiteral' || type === 'BinaryExpression') found.sentences.push(node);
  if (type === 'ImportDeclaration') found.imports.push(node);
  const inner = type === 'FunctionDeclaration' ? id.name : /Function/.test(type) ? '' : name;
  for (const part of Object.values(node)) if (typeof part === 'object') collect(part, found, inner);
  return found;
}

/** @param {any} program */
function partsOf(program) {
  return collect(program, { constants: new Map(), sentences: [], imports: [] });
}

/**
 * Finds texts whose whole sentences are known.
 * @param {string} file
 * @param {any} program
 * @param {Set<number>} wanted positions of texts
 */
function textsInSentences(file, program, wanted) {
  const { constants, sentences, imports } = partsOf(program);
  for (const { source, specifiers } of imports) {
    if (!/^\..*\.ts$/.test(source.value)) continue;
    const from = path.join(path.dirname(file), source.value);
    const other = partsOf(parseAst(fs.readFileSync(from, 'utf8'), { lang: 'ts' }).body);
    for (const { local } of specifiers) {
      const values = other.constants.get(local.name);
      if (values && !constants.has(local.name)) constants.set(local.name, values);
    }
  }
  const found = new Set();
  for (const sentence of sentences)
    for (const { text, starts } of variantsOf(sentence, constants))
      if (starts.some((start) => wanted.has(start) && !found.has(start)) && isSaidFilled(text.split(GAP)))
        for (const start of starts) found.add(start);
  return found;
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
            part.value.cooked.replace(/\{\w+\}/g, GAP) + spaceFor(node.expressions[at], end),
        )
        .join('');
    const forms = [...new Set([read('s'), read('')])].map((text) => ({ text, start, place }));
    // Single words in a gap are checked as a part of the whole sentence.
    return [...forms, ...textsBelow(node.expressions, READ.test(place) ? '' : place)];
  }
  // SQL and markup.
  if (type === 'TaggedTemplateExpression') return textsBelow(node.quasi.expressions);
  if (type === 'NewExpression' && nameOf(node.callee) === 'Map')
    // The keys are codes.
    return node.arguments.flatMap((/** @type {any} */ { elements = [] }) =>
      textsBelow(
        elements.map((/** @type {any} */ entry) => entry.elements?.[1] ?? entry),
        place,
      ),
    );
  if (type === 'CallExpression' || type === 'NewExpression') {
    const given = node.arguments.flatMap((/** @type {any} */ part, /** @type {number} */ index) =>
      textsBelow(part, `${nameOf(node.callee)} ${index}`),
    );
    return [...textsBelow(node.callee, place), ...given];
  }
  if (type === 'Property') return textsBelow(node.value, nameOf(node.key));
  // Functions such as `aboutBid` return codes.
  if (type === 'FunctionDeclaration' && UNREAD.test(nameOf(node.id)))
    return textsBelow(node.body, nameOf(node.id));
  if (type === 'VariableDeclarator') return textsBelow(node.init, nameOf(node.id));
  if (type === 'AssignmentExpression') return textsBelow(node.right, nameOf(node.left));
  if (type === 'MemberExpression')
    return node.object.type === 'Literal' ? [] : textsBelow(node.object, place);
  if (type === 'SwitchCase') return textsBelow(node.consequent);
  if (type === 'BinaryExpression' && node.operator !== '+') return [];
  return Object.values(node).flatMap((part) => (typeof part === 'object' ? textsBelow(part, place) : []));
}

/** @param {string} file */
function unknownIn(file) {
  const program = fs.readFileSync(file, 'utf8');
  const { body } = parseAst(program, { lang: 'ts' });
  const unknown = textsBelow(body).filter(({ text, place }) => {
    const isText = TEXT.test(text) || SMALL_WORDS.test(text) || (READ.test(place) && /[a-z]{2}/i.test(text));
    return isText && !UNREAD.test(place) && !isKnown(text);
  });
  if (!unknown.length) return [];
  const inSentences = textsInSentences(file, body, new Set(unknown.map(({ start }) => start)));
  return unknown
    .filter(({ start }) => !inSentences.has(start))
    .map(({ text, start }) => {
      const line = program.slice(0, start).split('\n').length;
      return `${file}:${line}  ${text.replaceAll(GAP, '{}').replaceAll('\n', '\\n')}`;
    });
}

const areas = new Set(textFiles().map((name) => path.parse(name).name));

/** @param {string} file */
function areaOf(file) {
  const parts = file.split('/').map((name) => name.replace(/\.ts$/, ''));
  return parts.find((name) => areas.has(name)) ?? 'everywhere';
}

const [, , chosen] = process.argv;
const files = folders
  .flatMap((folder) =>
    fs.readdirSync(folder, { recursive: true, encoding: 'utf8' }).map((file) => path.join(folder, file)),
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
  if (!lines.length) continue;
  console.log(`\npage/texts/${name}, ${lines.length} to add:\n  ${lines.join('\n  ')}`);
  process.exitCode = 1;
}
