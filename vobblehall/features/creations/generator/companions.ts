/** Companions of a thing that are things themselves: "a table with four chairs", "a fox under an apple tree". */
import { LOOKS, RELATION, withoutColours } from './description.ts';
import type { Entry } from './entry.ts';
import { vxMatch } from './naming.ts';
import { stackedIn } from './stacking.ts';
import { FLAGS, PARTS, VXMATS, withoutWords, wordsFor } from './words.ts';

/** Words after these say what something is for or like. They aren't built. */
const PURPOSE =
  /^(?:for|voor|from|to|naar|aan|through|as|als|like|vs|made|gemaakt|that|which|who|die|named|called|genaamd|without|zonder|met geen|with no)\b/i;
/** Words to skip, as in "in front of a house", "on top of a cake" or "his dog". */
const SKIPPED_WORDS =
  /^(?:(?:the |de |het )?(?:front|top|back|side|middle|edge|shade|rand|voorkant) (?:of|van) |(?:his|her|its|their|my|our|zijn|haar|hun|mijn)\s)+/i;
/** Surroundings, for which nothing has to be built. */
const SURROUNDINGS =
  'it me him them hem night day dawn dusk sunset morning evening sky air front back top side middle colour color style background love fun floor story storey level ' +
  'nacht dag avond ochtend lucht zonsondergang kleur stijl achtergrond liefde verdieping laag lagen etage';
/** Things that some others always have with them, by name. */
const CARRIED: Record<string, string> = {
  'christmas tree': 'ball bauble snow',
  cowboy: 'hat',
  dog: 'bowl',
  frog: 'lily pad leaf',
  knight: 'sword zwaard shield schild armour armor harnas',
  lighthouse: 'rock rocks rots',
  ninja: 'sword zwaard katana',
  pirate: 'sword zwaard eyepatch patch ooglapje',
  santa: 'sack bag zak',
  witch: 'staff wand staf',
  wizard: 'staff wand staf toverstaf',
};
/** Flags that objects can have, too. All others are for buildings. */
const OF_OBJECTS = ['small', 'big', 'lights', 'snow', 'modern', 'old', 'xmas', 'crypto'] as const;

interface Apart {
  /** The things to build, each with the words that belong to it. */
  things: string[];
  /** Things that the generator doesn't know. */
  lost: string[];
}

/** Separates a thing from its companions. `optionsOf` returns the options that an item asks for. */
export function splitCompanions(
  item: string,
  mode: Entry[0],
  optionsOf: (item: string) => readonly string[],
): Apart {
  const stacked = stackedIn(item, mode);
  if (stacked) {
    const [upper, lower] = [stacked.upper, stacked.lower].map((piece) =>
      splitCompanions(piece, mode, optionsOf),
    ) as [Apart, Apart];
    const [above = '', ...others] = upper.things;
    const [below = '', ...more] = lower.things;
    const both = item.replace(stacked.upper, () => above).replace(stacked.lower, () => below);
    return { things: [both, ...others, ...more], lost: [...upper.lost, ...lower.lost] };
  }
  const [thing = '', ...pieces] = piecesOf(item);
  const entry = vxMatch(thing, mode);
  if (!entry) return { things: [item], lost: [] };
  const result: Apart = { things: [thing], lost: [] };
  for (const piece of pieces) {
    const [relation = ''] = piece.match(RELATION) ?? [];
    const words = piece.slice(relation.length).trim().replace(SKIPPED_WORDS, '');
    const isOwn = (named: string) => isMore(named, entry, []) && isMore(named, entry, optionsOf(item));
    const others = PURPOSE.test(piece) ? [] : words.split(/\s(?:and|en)\s/i).filter(isOwn);
    const companions = others.filter((named) => vxMatch(named, mode));
    const rest = words.split(/\s(?:and|en)\s/i).filter((named) => !companions.includes(named));
    if (!companions.length) result.things[0] += ` ${piece}`;
    else if (rest.length) result.things[0] += ` ${relation} ${rest.join(' and ')}`;
    result.things.push(...companions);
    result.lost.push(...others.filter((named) => !companions.includes(named)));
  }
  return result;
}

/** Splits "a cat with a hat on a chair" into "a cat", "with a hat" and "on a chair". */
function piecesOf(item: string) {
  const pieces: string[] = [];
  for (const piece of item.split(new RegExp(`\\s(?=${RELATION.source.slice(1)}\\s)`, 'i'))) {
    const last = pieces.at(-1);
    // Drops words without a thing of their own, as in "sitting on a chair".
    if (last !== undefined && pieces.length > 1 && !last.replace(RELATION, '').trim()) pieces.pop();
    pieces.push(piece);
  }
  return pieces;
}

/** Whether these words name something new, and not only colours, looks and parts of the thing. */
function isMore(words: string, [kind, [name = ''], , parts]: Entry, options: readonly string[]) {
  const flags = kind === 'b' ? Object.values(FLAGS) : OF_OBJECTS.map((flag) => FLAGS[flag]);
  const ignored = [
    ...[...LOOKS, ...SURROUNDINGS.split(' ')],
    ...[...flags, ...VXMATS.map(([named]) => named)].flat(),
    ...[...parts, 'trim' as const, 'stripes' as const].flatMap((part) => PARTS[part]),
    ...options.flatMap(wordsFor),
    ...(CARRIED[name]?.split(' ') ?? []),
  ];
  return /[a-zà-ÿ]{2}/.test(withoutWords(withoutColours(words.toLowerCase()), ignored));
}
