/** The English and Dutch words that wishes may contain, and functions to find them. */
import type { Material } from '../../../../records/creations/voxels.ts';

/**
 * Entries can overlap: a text with "dark red" matches that phrase at 0 and the plain "red" at 5.
 * Code that looks up colours one entry at a time has to decide which of them counts.
 */
export const VXCOLS: [words: string[], colour: string][] = [
  [['red', 'rood', 'rode'], '#e84142'],
  [['dark red', 'donkerrood', 'donkerrode', 'bordeaux'], '#8f1d22'],
  [['orange', 'oranje'], '#ff8a3d'],
  [['yellow', 'geel', 'gele', 'blond', 'blonde'], '#ffd23f'],
  [['gold', 'goud', 'gouden', 'golden'], '#e8b923'],
  [['green', 'groen', 'groene'], '#3dbb5c'],
  [['dark green', 'donkergroen', 'donkergroene'], '#1f6b3a'],
  [['mint', 'mintgroen', 'mintgroene'], '#7be0b5'],
  [['teal', 'turquoise', 'turkoois'], '#14b8a6'],
  [['blue', 'blauw', 'blauwe'], '#3a6df0'],
  [['light blue', 'lichtblauw', 'lichtblauwe', 'sky blue'], '#7cc4ff'],
  [['navy', 'dark blue', 'donkerblauw', 'donkerblauwe'], '#1d2a5c'],
  [['purple', 'paars', 'paarse', 'violet'], '#8a5cf6'],
  [['pink', 'roze'], '#ff5fa2'],
  [['white', 'wit', 'witte'], '#f4f4f2'],
  [['black', 'zwart', 'zwarte'], '#1b1c20'],
  [['gray', 'grey', 'grijs', 'grijze'], '#8b919b'],
  [['silver', 'zilver', 'zilveren'], '#c9ced6'],
  [['brown', 'bruin', 'bruine', 'chocolate', 'chocolade'], '#8b5a2b'],
  [['beige', 'zand', 'sand'], '#e3cf9f'],
  [['cream', 'creme', 'crème'], '#f3e7c9'],
];

/**
 * The words for gold are in the colour table too, so one word can match both a colour and a
 * material.
 */
export const VXMATS: [words: string[], material: Material][] = [
  [['glass', 'glas', 'glazen'], 'glass'],
  [['gold', 'goud', 'gouden', 'golden'], 'gold'],
  [['neon', 'glow', 'glowing', 'lichtgevend'], 'neon'],
  [['wood', 'wooden', 'hout', 'houten', 'log'], 'wood'],
  [['metal', 'metaal', 'metalen', 'steel', 'staal', 'stalen', 'chrome', 'chroom'], 'metal'],
  [['stone', 'steen', 'stenen', 'marble', 'marmer', 'marmeren', 'concrete', 'beton'], 'stone'],
];

/** Parts that can have a colour of their own: "with a blue roof", "met rode wielen" (with red wheels). */
export const PARTS = {
  roof: ['roof', 'dak', 'dakken', 'dakpan', 'dome', 'koepel'],
  stripes: ['stripe', 'striped', 'strepen', 'gestreept'],
  lights: ['light', 'licht', 'lamp', 'kerstlicht', 'ball', 'bauble', 'ornament', 'bal', 'kerstbal'],
  bow: ['bow', 'strik', 'ribbon', 'lint'],
  star: ['star', 'ster'],
  heart: ['heart', 'hart'],
  windows: ['window', 'ramen', 'raam'],
  door: ['door', 'deur'],
  balcony: ['balcony', 'balkon'],
  awning: ['awning', 'luifel', 'parasol'],
  pillows: ['pillow', 'cushion', 'kussen'],
  legs: ['leg', 'poot', 'been'],
  arms: ['arm'],
  hat: ['hat', 'hoed', 'cap', 'pet', 'muts', 'helmet', 'helm'],
  crown: ['crown', 'kroon'],
  scarf: ['scarf', 'sjaal', 'das'],
  wheels: ['wheel', 'wiel', 'tire', 'tyre', 'banden'],
  base: ['base', 'stand', 'voet', 'sokkel'],
  pot: ['pot'],
  leaves: ['leaf', 'leaves', 'blad', 'bladeren'],
  eyes: ['eye', 'ogen'],
  flowers: ['flower', 'bloem', 'rose', 'roos', 'tulip', 'tulp'],
  candles: ['candle', 'kaarsjes', 'kaars'],
  frosting: ['frosting', 'icing', 'glazuur'],
  collar: ['collar', 'halsband'],
  ears: ['ear', 'oor', 'oren'],
  nose: ['nose', 'neus'],
  shade: ['shade', 'lampshade', 'kap', 'lampenkap'],
  screen: ['screen', 'scherm'],
  cover: ['cover', 'blanket', 'hoes', 'deken'],
  vase: ['vase', 'vaas', 'vazen'],
  seat: ['seat', 'zitting', 'zadel', 'saddle'],
  antenna: ['antenna', 'antenne'],
  sign: ['sign', 'uithangbord', 'naambord'],
  chimney: ['chimney', 'schoorsteen'],
  columns: ['column', 'pillar', 'zuil'],
  wings: ['wing', 'vleugel', 'fin', 'vin'],
  beak: ['beak', 'bill', 'snavel'],
  horns: ['horn', 'hoorn', 'antler', 'gewei'],
  mane: ['mane', 'manen'],
  tail: ['tail', 'staart'],
  hair: ['hair', 'haar', 'beard', 'baard'],
  clothes: [
    'dress',
    'shirt',
    'jacket',
    'coat',
    'suit',
    'sweater',
    'robe',
    'jurk',
    'jas',
    'trui',
    'pak',
    'hemd',
  ],
  trousers: ['trousers', 'pants', 'jeans', 'broek'],
  shoes: ['shoe', 'boot', 'schoen', 'laars', 'laarzen'],
  cape: ['cape', 'cloak', 'mantel'],
  trunk: ['trunk', 'stam'],
  neck: ['neck', 'hals'],
  stem: ['stem', 'stalk', 'stengel'],
  jewels: ['jewel', 'gem', 'juweel', 'edelsteen'],
  sails: ['sail', 'wieken', 'zeil'],
  flag: ['flag', 'vlag', 'vlaggen'],
  spots: ['spot', 'dot', 'stippen'],
  book: ['book', 'boek'],
  label: ['label', 'etiket'],
  laces: ['lace', 'shoelace', 'veter'],
  handle: ['handle', 'grip', 'handvat'],
  trim: ['detail', 'accent', 'trim'],
} satisfies Record<string, string[]>;
/**
 * Follows the keys above, so a new part joins the type by itself. The `satisfies` check keeps
 * those keys exact, where a plain Record annotation would widen them to string.
 */
export type ModelPart = keyof typeof PARTS;

/**
 * Some names, such as "flag" and "balcony", are also parts. The two tables serve different
 * questions: here a word only has to be mentioned, while a part can have a colour.
 */
export const FLAGS = {
  small: ['small', 'klein', 'kleine', 'tiny', 'mini'],
  big: 'big groot grote huge enorm enorme giant reusachtig massive tall hoog hoge'.split(' '),
  pool: ['pool', 'zwembad', 'swimming pool'],
  garden: ['garden', 'tuin', 'trees', 'bomen'],
  heli: ['helipad', 'heliport', 'heliplatform', 'helicopter'],
  antenna: ['antenna', 'antenne', 'spire', 'spits'],
  lights: ['lights', 'lichtjes', 'lampjes', 'kerstlichtjes', 'kerstlampjes', 'fairy lights', 'led', 'leds'],
  snow: ['snow', 'sneeuw', 'winter', 'snowy', 'besneeuwd', 'besneeuwde'],
  flag: ['flag', 'vlag', 'vlaggen', 'flags'],
  modern: ['modern', 'moderne', 'futuristic', 'futuristisch'],
  old: ['old', 'oud', 'oude', 'classic', 'klassiek', 'medieval', 'middeleeuws'],
  xmas: ['christmas', 'kerst', 'xmas'],
  roofgarden: ['rooftop', 'dakterras', 'roof terrace', 'roof garden', 'daktuin'],
  balcony: ['balcony', 'balconies', 'balkon', 'balkons'],
  crypto: ['crypto', 'bull', 'stier', 'korl', 'avax', 'avalanche', 'to the moon'],
} satisfies Record<string, string[]>;
export type Flag = keyof typeof FLAGS;

/** Other words for some of the options. */
const ALSO: Record<string, string[]> = {
  apples: ['appel', 'fruit'],
  ball: ['bal', 'football', 'voetbal'],
  blanket: ['deken'],
  castle: ['kasteel'],
  cake: ['bakery', 'bakkerij'],
  cat: ['kat', 'poes'],
  cherries: ['kers', 'cherry'],
  crown: ['kroon'],
  door: ['mushroom house', 'paddenstoelenhuis'],
  face: ['gezicht', 'smiling'],
  heart: ['hart'],
  ice: ['ijssalon'],
  moat: ['gracht'],
  rainbow: ['regenboog'],
  rocks: ['rotsen'],
  scary: ['eng', 'enge', 'halloween'],
  snow: ['sneeuw'],
  sunglasses: ['zonnebril', 'glasses'],
  sword: ['zwaard'],
  tea: ['thee'],
  wings: ['vleugel', 'angel', 'engel'],
};

/**
 * Collects the option itself, its other words and, if it is also a part, the words for that part.
 * "door" gives "door", "mushroom house", "paddenstoelenhuis", "door" and "deur"; the repeated word
 * does no harm, as a search stops at the first hit. An option in neither table gives just itself.
 */
export function wordsFor(option: string) {
  return [option, ...(ALSO[option] ?? []), ...(PARTS[option as ModelPart] ?? [])];
}

export function mentions(text: string, option: string) {
  // Position 0 is a hit as well, so the result has to be compared and not used as a truth value.
  return vxHas(text, wordsFor(option)) >= 0;
}

/**
 * Amounts from seven upwards all count as 12, whatever the word says, and the vague "several" and
 * "many" count as 4. The keys also feed the list of known words for the typo check.
 */
export const VXNUM: Record<string, number> = {
  one: 1,
  een: 1,
  two: 2,
  pair: 2,
  paar: 2,
  twee: 2,
  three: 3,
  drie: 3,
  four: 4,
  vier: 4,
  five: 5,
  vijf: 5,
  six: 6,
  zes: 6,
  several: 4,
  many: 4,
  ...Object.fromEntries(
    (
      'seven eight nine ten eleven twelve dozen fifteen twenty thirty fifty hundred thousand dozens hundreds ' +
      'zeven acht negen tien elf twaalf dozijn vijftien twintig dertig vijftig honderd duizend'
    )
      .split(' ')
      .map((word) => [word, 12]),
  ),
};

/** Returns a word with its plurals and diminutives, such as "katten", "huizen", "bomen", "wolves" and "boompje". */
export function formsOf(word: string) {
  const [stem, last] = [word.slice(0, -1), word.slice(-1)];
  // Dutch softens s and f before "en": "huis" becomes "hui" + "z" + "en", and "wolf" becomes
  // "wolven". Other letters stay as they are.
  const soft = { s: 'z', f: 'v' }[last] ?? last;
  // The endings that repeat the last letter make "katten" from "kat" and "balletje" from "bal".
  // They are added to every word, so the list also holds forms that don't exist, such as "catten".
  const endings = ['', 's', 'es', 'en', `${last}en`, 'je', 'tje', 'pje', 'etje', `${last}tje`, `${last}etje`];
  // Diminutives bring their plural along: "huisje" and also "huisjes".
  const forms = endings.flatMap((ending) => (ending.endsWith('je') ? [ending, `${ending}s`] : ending));
  // The list may repeat forms. For "boom" the two stems are "boo" and "bo", which give "boomen"
  // and "bomen"; for "kat" both are "ka", so "katen" appears twice.
  return [
    ...forms.map((ending) => word + ending),
    // Long vowels lose a letter before an ending: "beer" becomes "beren", and "vaas" becomes "vazen".
    ...[stem, stem.replace(/([aeou])\1$/, '$1')].map((open) => `${open}${soft}en`),
    ...(last === 'e' ? [`${word}n`] : []),
    ...(last === 'y' ? [`${stem}ies`] : []),
    ...(last === 'f' ? [`${stem}ves`] : []),
  ];
}

/**
 * One pattern for each word ever searched, kept as long as the module lives, because building the
 * many forms again for each search would be wasteful.
 */
const patterns = new Map<string, RegExp>();

function patternOf(word: string) {
  const cached = patterns.get(word);
  if (cached) return cached;
  // The letter checks on both sides keep "red" from matching inside "bored". They also force the
  // longer forms: in "cats" the form "cat" fails because a letter follows, and the search goes on
  // to "cats". Only small letters are covered, so the text has to be in lower case. Words go in
  // unescaped and must not contain characters with a meaning in a pattern.
  const pattern = new RegExp(`(?<![a-zà-ÿ])(?:${formsOf(word).join('|')})(?![a-zà-ÿ])`);
  patterns.set(word, pattern);
  return pattern;
}

/** Returns the position of the first of these words that the text contains in any form, or −1. */
export function vxHas(text: string, words: readonly string[]) {
  // The order of the list decides, not the order in the text: for "blue and red" with the list
  // "red", "blue" the result is 9, the position of "red". Callers that prefer one word over
  // another should put it first.
  for (const word of words) {
    // A quick check first, as all forms of a word start alike.
    const at = text.includes(word.slice(0, -2)) ? text.search(patternOf(word)) : -1;
    if (at >= 0) return at;
  }
  return -1;
}

/** Returns the end of the last occurrence of a word in any form, or −1. */
export function vxLast(text: string, word: string) {
  // Two letters are cut off because a form may share no more than that: "vazen" has only "va" in
  // common with "vaas". Cutting just one would lose such plurals before the pattern is tried.
  if (!text.includes(word.slice(0, -2))) return -1;
  // `matchAll` throws without the g flag, so this makes a copy with it and leaves the stored
  // pattern as it was.
  const last = [...text.matchAll(new RegExp(patternOf(word), 'g'))].at(-1);
  // The end and not the start: "roof" in "red roof" gives 4 + 4 = 8, so the text after the word
  // can be cut off from there.
  return last ? last.index + last[0].length : -1;
}

/**
 * Blanks out each word that is a form of one in the list, and keeps the rest with its capitals.
 * Words are tested one at a time, so a phrase such as "dark red" in the list never matches here.
 */
export function withoutWords(text: string, words: readonly string[]) {
  // A space takes the word's place and the spaces around it remain: "Red roof" without "red"
  // becomes two spaces and "roof".
  return text.replace(/[a-zà-ÿ]+/gi, (word) => (vxHas(word.toLowerCase(), words) === 0 ? ' ' : word));
}

/**
 * All words for parts and flags in one flat list, except those under "crypto". For a name in both
 * tables, such as "lights", the later spread wins and the list holds the words from FLAGS.
 */
export const EXTRAS = Object.entries({ ...PARTS, ...FLAGS }).flatMap(([name, words]) =>
  name === 'crypto' ? [] : words,
);
