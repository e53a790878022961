/** Which thing a wish names: the one that is said last, before whatever comes with it. */
import { isOnlyColour, itself, LOOKS, vxParse, withoutColours } from './description.ts';
import type { Entry } from './entry.ts';
import { VXT } from './table.ts';
import { PARTS, type Part, vxLast, without } from './words.ts';

/** They end like something that is known here, and are something else. */
export const OTHERS = (
  'space station, weather station, radio station, bus station, gas tank, water tank, power bank, river bank, ' +
  'blood bank, snow globe, chocolate bar, gold bar, candy bar, barbell, rock star, movie star, starfish, jellyfish, ' +
  'catfish, swordfish, sea horse, zeepaard, horse shoe, horseshoe, computer mouse, gaming mouse, guinea pig, ' +
  'wizard tower, water tower, radio tower, clock tower, eiffel tower, eiffeltoren, crossbow, carpet, eggplant, cabbage, moonlight, sunscreen, ' +
  'monster truck, monstertruck, cat tree, dog house, doghouse, bird house, birdhouse, vogelhuis, shark tank, sea lion, pineapple, pancake, ' +
  'chairman, spiderman, myself, bottle cap, bread bin'
).split(', ');
/** "A statue of a bull", "een beeld van een stier", "een kopje thee": what follows doesn't name the thing. */
const OF =
  /(?<=\sof)\s(?!drawers)|\svan(?=\s(?:een|de|het|goud|glas|hout|steen)\s)|(?<=\s(?:fles|kopje|mok|vaas))\s(?=[a-z])/;
/** "A slice of pizza": what follows does. */
const MEASURE = /\s(?:slice|piece|pair|bunch|pile|stack|lot|group|kind)s?\sof\s*$/;
/** What can follow a name without changing it: "a dragon toy, please". */
const AFTER =
  'toy model figure figurine speelgoed style stijl cub of please alsjeblieft graag thing too ook ever here now fast floors'.split(
    ' ',
  );
/** "My dog Rex" */
const CALLED = /(?<=\s[a-zà-ÿ]+\s)[A-Z][a-zà-ÿ]+[.!]*$/;
/** "A cat sleeping quietly", "a ghost scared of a mouse" */
const DOING =
  /(?<![a-zà-ÿ])(?!(?:string|spring|building|painting|ceiling|drawing|earring|parking|stocking|pudding|dumpling|wedding|railing|crossing)\s)(?:[a-z]{3,}ing|[a-z]{4,}ed)\s(?:[a-z]+ly\s)?/g;
/** What these Dutch names stand for; in English they are something else. */
const DUTCH: Record<string, string> = {
  bad: 'bath',
  bank: 'sofa',
  beer: 'teddy',
  boot: 'boat',
  pet: 'hat',
  pop: 'man',
  slang: 'snake',
  spin: 'spider',
  trolley: 'backpack',
};
/** Only offices are built as towers of glass: "a control tower" is something else. */
const TOWERS = ['tower', 'toren'];
const OF_GLASS =
  'glass office apartment flat business company bank sky high rise kantoor glazen woon flat'.split(' ');
const IS_ENGLISH = /\s(?:an?|the|my|with|and|of)\s/;
const IS_DUTCH =
  /\s(?:een|de|het|mijn|onze|met|en|van|twee|drie|vier|kleine|grote|oude|nieuwe|mooie|houten|gouden|(?:licht|donker)?(?:rode|gele|groene|blauwe|bruine|grijze|paarse|roze|witte|zwarte))\s/;

const NAMES: { name: string; entry: Entry | null }[] = [
  ...VXT.flatMap((entry) => entry[1].map((name) => ({ name, entry }))),
  ...OTHERS.map((name) => ({ name, entry: null })),
];
const ENGLISH = NAMES.filter(({ name, entry }) => !entry || DUTCH[name] !== entry[1][0]);
/** They begin with a colour that belongs to them. */
const COLOURED = OTHERS.filter((name) => withoutColours(name) !== name);

export function vxMatch(text: string, mode: Entry[0]) {
  const wish = ` ${text.replace(CALLED, '').toLowerCase()} `;
  // "An orange" is a thing after all, and "a gold bar" no bar.
  const isWhole = isOnlyColour(text) || COLOURED.some((name) => wish.includes(name));
  const spoken = itself(isWhole ? wish : withoutColours(wish));
  const parts = Object.keys(vxParse(text).parts) as Part[];
  const after = [...LOOKS, ...AFTER, ...parts.flatMap((part) => PARTS[part])];
  // "Bank" alone is the English one, and "slang" a snake, as English knows no such thing.
  const languages = IS_ENGLISH.test(wish) ? [ENGLISH] : IS_DUTCH.test(wish) ? [NAMES] : [ENGLISH, NAMES];
  for (const piece of spoken.split(/,|\s(?:and|en)\s/)) {
    const pieces = ` ${piece} `.split(OF);
    const thing = pieces.find((words) => !MEASURE.test(words));
    for (const names of languages) {
      const named = lastIn(` ${thing} `.replace(/\s+/g, ' '), names, mode, after);
      if (named) return named;
    }
  }
  return null;
}

/** What is named last, if nothing follows that would make it something else. Longer names come before shorter ones. */
function lastIn(t: string, names: typeof NAMES, mode: Entry[0], after: string[]) {
  let found: Entry | null = null;
  let [most, start, end] = [0, 0, 0];
  for (const { name, entry } of names) {
    const at = vxLast(t, name);
    const score = 1000 * at + 10 * name.length + Number(entry?.[0] === mode);
    if (at >= 0 && score > most) [most, start, end, found] = [score, at - name.length, at, entry];
  }
  if (
    TOWERS.includes(t.slice(start, end)) &&
    /[a-zà-ÿ]/.test(without(t.slice(0, start), [...after, ...OF_GLASS]))
  )
    return null;
  const more = found?.[0] === 'b' ? [...after, 'building', 'gebouw', 'block', 'complex'] : after;
  const rest = without(t.slice(end).replace(DOING, ' '), more);
  return /[a-zà-ÿ]/.test(rest) ? null : found;
}
