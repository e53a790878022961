/** Finds the thing that a wish names: the last one before its companions. */
import { isOnlyColour, LOOKS, vxParse, withoutColours, withoutCompanions } from './description.ts';
import type { Entry } from './entry.ts';
import { VXT } from './table.ts';
import { type ModelPart, PARTS, vxLast, withoutWords } from './words.ts';

/** Words that end like a known thing, but mean something else. */
export const OTHERS = (
  'space station, weather station, radio station, bus station, gas tank, water tank, power bank, river bank, ' +
  'blood bank, snow globe, chocolate bar, gold bar, candy bar, barbell, rock star, movie star, starfish, jellyfish, ' +
  'catfish, swordfish, sea horse, zeepaard, horse shoe, horseshoe, computer mouse, gaming mouse, guinea pig, ' +
  'wizard tower, water tower, radio tower, clock tower, eiffel tower, eiffeltoren, crossbow, carpet, eggplant, cabbage, moonlight, sunscreen, ' +
  'monster truck, monstertruck, cat tree, dog house, doghouse, bird house, birdhouse, vogelhuis, shark tank, sea lion, pineapple, pancake, ' +
  'chairman, spiderman, myself, bottle cap, bread bin'
).split(', ');
/** The words after these don't name the thing: "a statue of a bull", "een kopje thee" (a cup of tea). */
const OF =
  /(?<=\sof)\s(?!drawers)|\svan(?=\s(?:een|de|het|goud|glas|hout|steen)\s)|(?<=\s(?:fles|kopje|mok|vaas))\s(?=[a-z])/;
/** After these, they do: "a slice of pizza". */
const MEASURE = /\s(?:slice|piece|pair|bunch|pile|stack|lot|group|kind)s?\sof\s*$/;
/** Words that may follow a name without changing it: "a dragon toy, please". */
const FILLER_WORDS =
  'toy model figure figurine speelgoed style stijl cub of please alsjeblieft graag thing too ook ever here now fast floors'.split(
    ' ',
  );
/** "My dog Rex" */
const CALLED = /(?<=\s[a-zà-ÿ]+\s)[A-Z][a-zà-ÿ]+[.!]*$/;
/** "A cat sleeping quietly", "a ghost scared of a mouse" */
const ACTIVITY =
  /(?<![a-zà-ÿ])(?!(?:string|spring|building|painting|ceiling|drawing|earring|parking|stocking|pudding|dumpling|wedding|railing|crossing)\s)(?:[a-z]{3,}ing|[a-z]{4,}ed)\s(?:[a-z]+ly\s)?/g;
/** The things behind Dutch names that mean something else in English. */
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
/** Only office towers are built of glass. "A control tower" is something else. */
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
/** Names that start with a colour. */
const COLOURED = OTHERS.filter((name) => withoutColours(name) !== name);

export function vxMatch(text: string, mode: Entry[0]) {
  const wish = ` ${text.replace(CALLED, '').toLowerCase()} `;
  // "An orange" is a thing, and "a gold bar" isn't a bar.
  const isWhole = isOnlyColour(text) || COLOURED.some((name) => wish.includes(name));
  const spoken = withoutCompanions(isWhole ? wish : withoutColours(wish));
  const parts = Object.keys(vxParse(text).parts) as ModelPart[];
  const after = [...LOOKS, ...FILLER_WORDS, ...parts.flatMap((part) => PARTS[part])];
  // Without other words, English comes first, so "bank" isn't a sofa. "Slang" is still a snake, as no English thing is
  // called so.
  const languages = IS_ENGLISH.test(wish) ? [ENGLISH] : IS_DUTCH.test(wish) ? [NAMES] : [ENGLISH, NAMES];
  for (const piece of spoken.split(/,|\s(?:and|en)\s/)) {
    const pieces = ` ${piece} `.split(OF);
    const thing = pieces.find((words) => !MEASURE.test(words));
    for (const names of languages) {
      const named = lastNamed(` ${thing} `.replace(/\s+/g, ' '), names, mode, after);
      if (named) return named;
    }
  }
  return null;
}

/**
 * Returns the thing that is named last, unless the words after it make it something else. Longer names win over shorter
 * ones.
 */
function lastNamed(t: string, names: typeof NAMES, mode: Entry[0], after: string[]) {
  let found: Entry | null = null;
  let [most, start, end] = [0, 0, 0];
  for (const { name, entry } of names) {
    const at = vxLast(t, name);
    const score = 1000 * at + 10 * name.length + Number(entry?.[0] === mode);
    if (at >= 0 && score > most) [most, start, end, found] = [score, at - name.length, at, entry];
  }
  if (
    TOWERS.includes(t.slice(start, end)) &&
    /[a-zà-ÿ]/.test(withoutWords(t.slice(0, start), [...after, ...OF_GLASS]))
  )
    return null;
  const more = found?.[0] === 'b' ? [...after, 'building', 'gebouw', 'block', 'complex'] : after;
  const rest = withoutWords(t.slice(end).replace(ACTIVITY, ' '), more);
  return /[a-zà-ÿ]/.test(rest) ? null : found;
}
