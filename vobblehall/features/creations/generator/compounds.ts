/** Splits compounds such as "piratenschip" (pirate ship), and joins words such as "snow man". */
import { isOnlyColour, LOOKS } from './description.ts';
import { OTHERS } from './naming.ts';
import { VXT } from './table.ts';
import { EXTRAS, formsOf } from './words.ts';

/** Words that start Dutch compounds, besides the names of things. */
const USES =
  'tuin keuken slaapkamer badkamer woonkamer eetkamer bad slaap eet speelgoed speel visser race kinder baby hang ' +
  'nacht feest strand zee ruimte dieren sport trein politie';

const NAMES = new Set(VXT.flatMap(([, names]) => names.flatMap(formsOf)));
const WHOLE_WORDS = new Set([...NAMES, ...[...OTHERS, ...EXTRAS].flatMap(formsOf)]);
/** Single words that many players write as two. */
const JOINED_WORDS = new Set([...NAMES, ...OTHERS.flatMap(formsOf)]);
/**
 * Names that mean something else at the end of a longer word. The Dutch "ster" is a star, but also ends words for
 * women.
 */
const MISHEARD = new Set(
  'angel child closet deer egg gift hare hen hoop pig pool rooster spanner star ster tiger token trainers trommel van'
    .split(' ')
    .flatMap(formsOf),
);
const PARTS_ONLY = new Set(EXTRAS.flatMap(formsOf).filter((word) => !NAMES.has(word)));
const FIRST_HALVES = new Set([...NAMES, ...[...USES.split(' '), ...LOOKS].flatMap(formsOf)]);

export function splitCompounds(text: string) {
  return text
    .replace(/([a-zà-ÿ]{3,})\s(?=([a-zà-ÿ]{3,}))/gi, (both, first: string, second: string) =>
      JOINED_WORDS.has(`${first}${second}`.toLowerCase()) && !isLook(first) ? first : both,
    )
    .replace(/\b(?:playground|speeltuin)\b/gi, 'slide and a swing')
    .replace(/[a-zà-ÿ]{6,}/gi, (word) => (WHOLE_WORDS.has(word.toLowerCase()) ? word : halvesOf(word)));
}

/** A green house isn't a greenhouse. */
function isLook(word: string) {
  return isOnlyColour(word) || LOOKS.includes(word.toLowerCase());
}

function halvesOf(word: string) {
  for (let at = 3; at <= word.length - 3; at++) {
    const [first, last] = [word.slice(0, at).toLowerCase(), word.slice(at).toLowerCase()];
    if (!FIRST_HALVES.has(first) && !FIRST_HALVES.has(first.replace(/s$/, ''))) continue;
    // "Paardenstaart" is a horse's tail. It is neither a horse nor a "taart" (cake).
    if (PARTS_ONLY.has(last)) return word;
    if (NAMES.has(last) && !MISHEARD.has(last)) return `${first} ${last}`;
  }
  return word;
}
