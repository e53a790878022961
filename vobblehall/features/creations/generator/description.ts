/** The colours, parts and extras that a wish asks for. */
import { type Material, vxRGB } from '../../../../records/creations/voxels.ts';
import { GOLD } from './tones.ts';
import {
  FLAGS,
  type Flag,
  type ModelPart,
  PARTS,
  VXCOLS,
  VXMATS,
  VXNUM,
  vxHas,
  withoutWords,
} from './words.ts';

export interface VoxelDescription extends Record<Flag, boolean> {
  /** The wish in lower case, with a space at both ends. */
  t: string;
  /** The colours of the thing itself, in the order of the wish. */
  cols: string[];
  /** The colour of something that comes with it. */
  acc: string | null;
  roof: string | null;
  parts: Partial<Record<ModelPart, string>>;
  mat: Material | null;
  floors: number;
}

const MAX_FLOORS = 40;
const FLOORS = /(\d+)\s*(?:floors?|stories|storeys?|verdieping(?:en)?|lagen|etages?|levels?)(?![a-zà-ÿ])/;
const RELATIONS = [
  'with|met|for|voor|in|on|op|under|onder|over|at|by|near|behind|achter|inside|into|from|to|naar|aan|through|around|om',
  'above|boven|below|beside|between|tussen|against|tegen|(?<!would )like|as|als|vs|made|gemaakt|full|filled|vol|without|zonder',
  'that|which|who|die|named|called|genaamd|bij(?=\\s(?:de|het|een|mijn)\\s)',
  'wearing|holding|carrying|eating|drinking|breathing|playing|riding|throwing|reading',
  // "A cat chasing a mouse"
  '[a-z]{3,}ing(?=\\s(?:an?|the|over|into|through|around|up|down|his|her|its)\\s)',
].join('|');
/**
 * Words after these belong to the thing before them. `RELATION` matches at the start of a text, and `WITH` within it.
 */
export const RELATION = new RegExp(`^(?:${RELATIONS})(?![a-zà-ÿ])`, 'i');
export const WITH = new RegExp(`(?<=[a-zà-ÿ].*[^a-zà-ÿ])(?:${RELATIONS})(?![a-zà-ÿ])`);

// Longer names first, as "dark red" contains "red".
const COLOURS = VXCOLS.flatMap(([words, colour]) => words.map((word) => ({ word, colour }))).sort(
  (one, other) => other.word.length - one.word.length,
);
// "Ice cream" doesn't name a colour.
const COLOUR = new RegExp(
  `(?<![a-zà-ÿ]|\\bice )(?:${COLOURS.map(({ word }) => word).join('|')})(?![a-zà-ÿ])`,
  'g',
);

/** Words that may precede a thing without naming one. */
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
  const mat = VXMATS.find(([words]) => vxHas(withoutCompanions(t), words) >= 0)?.[1] ?? null;
  return {
    ...(Object.fromEntries(flags) as Record<Flag, boolean>),
    t,
    ...colours,
    // "Black and gold" is mainly black, and not made of gold.
    mat: mat === 'gold' && first !== GOLD ? null : mat,
    floors: Math.min(MAX_FLOORS, Number(t.match(FLOORS)?.[1] ?? 0)),
  };
}

export function withoutColours(t: string) {
  return t.replace(COLOUR, ' ');
}

/** Whether a piece only names a colour, such as "a black" in "a black and white cat". */
export function isOnlyColour(piece: string) {
  return !withoutColours(piece.toLowerCase())
    .replace(/\b(?:a|an|een|de|het|the)\b/g, '')
    .trim();
}

/** Returns the words for the thing itself, without those for its companions. */
export function withoutCompanions(t: string) {
  const extras = t.search(WITH);
  return extras < 0 ? t : t.slice(0, extras);
}

function coloursIn(t: string) {
  const cols: string[] = [];
  const parts: VoxelDescription['parts'] = {};
  let acc: string | null = null;
  const stripes: string[] = [];
  const { length } = withoutCompanions(t);
  for (const { 0: word, index } of t.matchAll(COLOUR)) {
    const colour = COLOURS.find((entry) => entry.word === word)?.colour as string;
    // The first noun is the thing itself and not a part of it: "a small blue star".
    const part = isNoun(t.slice(0, index)) ? partAfter(t.slice(index + word.length)) : undefined;
    if (part === 'stripes') stripes.push(colour);
    else if (part) parts[part] ??= colour;
    else if (index < length) cols.push(colour);
    else acc ??= colour;
  }
  // "With black stripes" doesn't change the colour of the thing itself.
  const [only] = stripes;
  if (only && !stripes[1] && !cols.length) parts.stripes = only;
  else cols.push(...stripes);
  return { cols, acc, parts, roof: parts.roof ?? null };
}

function isNoun(before: string) {
  return /[a-zà-ÿ]/.test(withoutWords(withoutColours(before), LOOKS));
}

/** Returns the part that follows a colour, even after other colours: "red and white stripes". */
function partAfter(rest: string) {
  const next = withoutColours(rest).match(/^(?:\s|,|and|en)*([a-zà-ÿ]+)/)?.[1] ?? '';
  return (Object.keys(PARTS) as ModelPart[]).find((part) => vxHas(next, PARTS[part]) === 0);
}

/**
 * Returns the colour that is named first, second or third (`slot` 0 to 2), or else the default. The second one may
 * belong to a companion.
 */
export function vxC({ cols, acc }: VoxelDescription, slot: number, otherwise: string) {
  return cols[slot] ?? (slot === 1 ? acc : null) ?? otherwise;
}

/**
 * Adapts a wish to a thing with these names and parts. If a part is missing, its colour becomes the second colour of
 * the thing.
 */
export function adaptTo(wish: VoxelDescription, names: readonly string[], has: readonly ModelPart[]) {
  const adapted = { ...wish, cols: [...wish.cols], roof: has.includes('roof') ? wish.roof : null };
  for (const [part, colour] of Object.entries(wish.parts) as [ModelPart, string][]) {
    if (has.includes(part)) continue;
    if (PARTS[part].some((word) => names.includes(word))) adapted.cols.unshift(colour);
    else adapted.acc ??= colour;
  }
  return adapted;
}

export function vxM({ mat }: VoxelDescription, otherwise: Material = 'matte') {
  return mat ?? otherwise;
}

/** Gold shines warmer than other metals. */
export function metal(wish: VoxelDescription, colour: string) {
  return vxM(wish, colour === GOLD ? 'gold' : 'metal');
}

/** White paint hides the grain of wood. */
export function timber(wish: VoxelDescription, colour: string) {
  return vxM(wish, Math.min(...vxRGB(colour)) > 200 ? 'matte' : 'wood');
}
