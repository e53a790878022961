/** The words that a wish can be made of, in English and Dutch, and how they are found. */
import type { Material } from '../../../../records/creations/voxels.ts';

export const VXCOLS: [words: string[], colour: string][] = [
  [['red', 'rood', 'rode'], '#e84142'],
  [['dark red', 'donkerrood', 'donkerrode', 'bordeaux'], '#8f1d22'],
  [['orange', 'oranje'], '#ff8a3d'],
  [['yellow', 'geel', 'gele'], '#ffd23f'],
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
  [['brown', 'bruin', 'bruine'], '#8b5a2b'],
  [['beige', 'zand', 'sand'], '#e3cf9f'],
  [['cream', 'creme', 'crème'], '#f3e7c9'],
];

export const VXMATS: [words: string[], material: Material][] = [
  [['glass', 'glas', 'glazen'], 'glass'],
  [['gold', 'goud', 'gouden', 'golden'], 'gold'],
  [['neon', 'glow', 'glowing', 'lichtgevend'], 'neon'],
  [['wood', 'wooden', 'hout', 'houten'], 'wood'],
  [['metal', 'metaal', 'metalen', 'steel', 'staal', 'stalen', 'chrome', 'chroom'], 'metal'],
  [['stone', 'steen', 'stenen', 'marble', 'marmer', 'marmeren', 'concrete', 'beton'], 'stone'],
];

/** What can have a colour of its own: "with a blue roof", "met rode wielen". */
export const PARTS = {
  roof: ['roof', 'dak', 'daken', 'dakken', 'dakpannen'],
  stripes: ['stripe', 'striped', 'strepen', 'gestreept'],
  lights: ['light', 'lichtjes', 'lampjes', 'ball', 'ornament', 'ballen', 'kerstballen'],
  bow: ['bow', 'strik', 'ribbon', 'lint'],
  star: ['star', 'ster'],
  windows: ['window', 'ramen', 'raam'],
  door: ['door', 'deur'],
  awning: ['awning', 'luifel', 'parasol'],
  pillows: ['pillow', 'cushion', 'kussen'],
  legs: ['leg', 'poten', 'benen'],
  hat: ['hat', 'hoed', 'cap', 'pet'],
  scarf: ['scarf', 'sjaal', 'das'],
  wheels: ['wheel', 'wielen'],
  base: ['base', 'stand', 'voet', 'sokkel'],
  pot: ['pot'],
  leaves: ['leaf', 'leaves', 'blad', 'bladeren'],
  eyes: ['eye', 'ogen'],
  flowers: ['flower', 'bloem'],
  candles: ['candle', 'kaarsjes', 'kaars'],
  frosting: ['frosting', 'icing', 'glazuur'],
  collar: ['collar', 'halsband'],
  ears: ['ear', 'oor', 'oren'],
  nose: ['nose', 'neus'],
  shade: ['shade', 'kap'],
  screen: ['screen', 'scherm'],
  cover: ['cover', 'blanket', 'hoes', 'deken'],
  vase: ['vase', 'vaas', 'vazen'],
  seat: ['seat', 'zitting'],
  antenna: ['antenna', 'antenne'],
  sails: ['sail', 'wieken'],
  flag: ['flag', 'vlag', 'vlaggen'],
  spots: ['spot', 'dot', 'stippen'],
  book: ['book', 'boeken'],
  trim: ['detail', 'accent', 'trim'],
} satisfies Record<string, string[]>;
export type Part = keyof typeof PARTS;

export const FLAGS = {
  small: ['small', 'klein', 'kleine', 'tiny', 'mini'],
  big: 'big groot grote huge enorm enorme giant reusachtig massive tall hoog hoge'.split(' '),
  pool: ['pool', 'zwembad', 'swimming pool'],
  garden: ['garden', 'tuin', 'trees', 'bomen'],
  heli: ['helipad', 'heliport', 'heliplatform', 'helicopter'],
  antenna: ['antenna', 'antenne', 'spire', 'spits'],
  lights: ['lights', 'lichtjes', 'lampjes', 'fairy lights', 'led', 'leds'],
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

/** Ways in which things can look, where players may call them otherwise. */
const ALSO: Record<string, string[]> = {
  apples: ['appel', 'fruit'],
  ball: ['bal', 'football', 'voetbal'],
  blanket: ['deken'],
  castle: ['kasteel'],
  cat: ['kat', 'poes'],
  cherries: ['kers', 'cherry'],
  crown: ['kroon'],
  face: ['gezicht', 'smiling'],
  heart: ['hart'],
  moat: ['gracht'],
  rocks: ['rotsen'],
  scary: ['eng', 'enge', 'halloween'],
  snow: ['sneeuw'],
  sunglasses: ['zonnebril', 'glasses'],
  sword: ['zwaard'],
  tea: ['thee'],
  wings: ['vleugel', 'angel', 'engel'],
};

export function asksFor(text: string, option: string) {
  return vxHas(text, [option, ...(ALSO[option] ?? []), ...(PARTS[option as Part] ?? [])]) >= 0;
}

/** Words for what comes with something else. */
const extras = Object.entries({ ...PARTS, ...FLAGS }).filter(([name]) => name !== 'crypto');
export const EXTRAS = new RegExp(
  `(?<![a-zà-ÿ])(?:${extras.flatMap(([, words]) => words).join('|')})(?:s|es|en|n)?(?![a-zà-ÿ])`,
  'gi',
);

export const VXNUM: Record<string, number> = {
  one: 1,
  een: 1,
  two: 2,
  twee: 2,
  three: 3,
  drie: 3,
  four: 4,
  vier: 4,
};

const isLetter = (character = '') => /[a-zà-ÿ]/.test(character);
const ENDINGS = ['', 's', 'es', 'en', 'n', 'je', 'tje', 'pje', 'jes', 'tjes', 'pjes'];

/** Where a word begins in a text, also in its plurals and diminutives: "katten", "huizen", "puppies", "boompje". */
function placeOf(word: string, text: string) {
  const last = word.slice(-1);
  const stem = 'sfy'.includes(last) ? word.slice(0, -1) : word;
  const others = { s: ['zen'], f: ['ven'], y: ['ies'] }[last] ?? [`${last}en`];
  for (let at = text.indexOf(stem); at >= 0; at = text.indexOf(stem, at + 1)) {
    if (isLetter(text[at - 1])) continue;
    let end = at + stem.length;
    while (isLetter(text[end])) end++;
    const rest = text.slice(at + stem.length, end);
    if (others.includes(rest)) return at;
    if (text.startsWith(word, at) && ENDINGS.includes(text.slice(at + word.length, end))) return at;
  }
  return -1;
}

/** Where the first of the words that the text has begins, or −1. */
export function vxHas(text: string, words: readonly string[]) {
  for (const word of words) {
    const at = placeOf(word, text);
    if (at >= 0) return at;
  }
  return -1;
}
