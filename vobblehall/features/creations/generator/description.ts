/** What a wish says about colours, parts and extras. */
import { type Material, vxRGB } from '../../../../records/creations/voxels.ts';
import { GOLD } from './tones.ts';
import { FLAGS, type Flag, PARTS, type Part, VXCOLS, VXMATS, VXNUM, vxHas, without } from './words.ts';

export interface VoxelDescription extends Record<Flag, boolean> {
  /** The wish, in lower case, between two spaces. */
  t: string;
  /** Colours of the thing itself, as they are named. */
  cols: string[];
  /** The colour of something that comes with it. */
  acc: string | null;
  roof: string | null;
  /** Colours of its parts, by what they belong to. */
  parts: Partial<Record<Part, string>>;
  mat: Material | null;
  floors: number;
}

const MOST_FLOORS = 40;
const FLOORS = /(\d+)\s*(?:floors?|stories|storeys?|verdieping(?:en)?|lagen|etages?|levels?)(?![a-zà-ÿ])/;
const APART = [
  'with|met|for|voor|in|on|op|under|onder|over|at|by|near|behind|achter|inside|into|from|to|naar|aan|through|around|om',
  'above|boven|below|beside|between|tussen|against|tegen|(?<!would )like|as|als|vs|made|gemaakt|full|filled|vol|without|zonder',
  'that|which|who|die|named|called|genaamd|bij(?=\\s(?:de|het|een|mijn)\\s)',
  'wearing|holding|carrying|eating|drinking|breathing|playing|riding|throwing|reading',
  // "A cat chasing a mouse"
  '[a-z]{3,}ing(?=\\s(?:an?|the|over|into|through|around|up|down|his|her|its)\\s)',
].join('|');
/** What follows belongs to the thing that stands before it: at the beginning of some words, and within a sentence. */
export const RELATION = new RegExp(`^(?:${APART})(?![a-zà-ÿ])`, 'i');
export const WITH = new RegExp(`(?<=[a-zà-ÿ].*[^a-zà-ÿ])(?:${APART})(?![a-zà-ÿ])`);

// "Dark red" before "red", and so on.
const COLOURS = VXCOLS.flatMap(([words, colour]) => words.map((word) => ({ word, colour }))).sort(
  (one, other) => other.word.length - one.word.length,
);
// Ice cream has no colour yet.
const COLOUR = new RegExp(
  `(?<![a-zà-ÿ]|\\bice )(?:${COLOURS.map(({ word }) => word).join('|')})(?![a-zà-ÿ])`,
  'g',
);

/** What can stand before a thing without naming one. */
export const LOOKS = [
  ...['a', 'an', 'the', 'my', 'our', 'some', 'and', 'de', 'het', 'mijn', 'ons', 'onze', 'en', 'very', 'heel'],
  ...['new', 'nieuwe', 'happy', 'nice', 'beautiful', 'cute', 'year'],
  ...[...FLAGS.small, ...FLAGS.big, ...FLAGS.modern, ...FLAGS.old, ...Object.keys(VXNUM)],
  ...VXMATS.flatMap(([words]) => words),
];

export function vxParse(text: string): VoxelDescription {
  const t = ` ${text.toLowerCase()} `;
  const flags = Object.entries(FLAGS).map(([flag, words]) => [flag, vxHas(t, words) >= 0]);
  const colours = coloursIn(t);
  const [first = GOLD] = colours.cols;
  const mat = VXMATS.find(([words]) => vxHas(itself(t), words) >= 0)?.[1] ?? null;
  return {
    ...(Object.fromEntries(flags) as Record<Flag, boolean>),
    t,
    ...colours,
    // "Black and gold" is black first.
    mat: mat === 'gold' && first !== GOLD ? null : mat,
    floors: Math.min(MOST_FLOORS, Number(t.match(FLOORS)?.[1] ?? 0)),
  };
}

export function withoutColours(t: string) {
  return t.replace(COLOUR, ' ');
}

/** "A black", as half of "a black and white cat". */
export function isOnlyColour(piece: string) {
  return !withoutColours(piece.toLowerCase())
    .replace(/\b(?:a|an|een|de|het|the)\b/g, '')
    .trim();
}

/** The words for the thing itself, before those for what comes with it. */
export function itself(t: string) {
  const extras = t.search(WITH);
  return extras < 0 ? t : t.slice(0, extras);
}

function coloursIn(t: string) {
  const cols: string[] = [];
  const parts: VoxelDescription['parts'] = {};
  let acc: string | null = null;
  const stripes: string[] = [];
  const { length } = itself(t);
  for (const { 0: word, index } of t.matchAll(COLOUR)) {
    const colour = COLOURS.find((known) => known.word === word)?.colour as string;
    // What is named first is the thing itself: "a small blue star".
    const part = isNoun(t.slice(0, index)) ? partAfter(t.slice(index + word.length)) : undefined;
    if (part === 'stripes') stripes.push(colour);
    else if (part) parts[part] ??= colour;
    else if (index < length) cols.push(colour);
    else acc ??= colour;
  }
  // "With black stripes" leaves the thing itself as it is.
  const [only] = stripes;
  if (only && !stripes[1] && !cols.length) parts.stripes = only;
  else cols.push(...stripes);
  return { cols, acc, parts, roof: parts.roof ?? null };
}

function isNoun(before: string) {
  return /[a-zà-ÿ]/.test(without(withoutColours(before), LOOKS));
}

/** The part that a colour word is followed by, also through further colours: "red and white stripes". */
function partAfter(rest: string) {
  const next = withoutColours(rest).match(/^(?:\s|,|and|en)*([a-zà-ÿ]+)/)?.[1] ?? '';
  return (Object.keys(PARTS) as Part[]).find((part) => vxHas(next, PARTS[part]) === 0);
}

/** The colour named first, second or third, else the thing's own. What comes with it tells the second one, too. */
export function vxC({ cols, acc }: VoxelDescription, slot: number, otherwise: string) {
  return cols[slot] ?? (slot === 1 ? acc : null) ?? otherwise;
}

/** The wish as a thing with these names and parts takes it. A part that it doesn't have gives it a second colour. */
export function heardBy(wish: VoxelDescription, names: readonly string[], has: readonly Part[]) {
  const heard = { ...wish, cols: [...wish.cols], roof: has.includes('roof') ? wish.roof : null };
  for (const [part, colour] of Object.entries(wish.parts) as [Part, string][]) {
    if (has.includes(part)) continue;
    if (PARTS[part].some((word) => names.includes(word))) heard.cols.unshift(colour);
    else heard.acc ??= colour;
  }
  return heard;
}

export function vxM({ mat }: VoxelDescription, otherwise: Material = 'matte') {
  return mat ?? otherwise;
}

/** Gold shines warmer than other metals. */
export function metal(wish: VoxelDescription, colour: string) {
  return vxM(wish, colour === GOLD ? 'gold' : 'metal');
}

/** Wood in any colour but white: paint hides its grain. */
export function timber(wish: VoxelDescription, colour: string) {
  return vxM(wish, Math.min(...vxRGB(colour)) > 200 ? 'matte' : 'wood');
}
