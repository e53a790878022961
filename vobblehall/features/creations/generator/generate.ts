/** Builds a model from a player's wish. The same wish gives the same model everywhere. */
import { type Material, type VoxelModel, vxNew, vxRGB } from '../../../../records/creations/voxels.ts';
import { vxRng, vxSeed } from './chance.ts';
import { splitCompanions } from './companions.ts';
import { splitCompounds } from './compounds.ts';
import { adaptTo, isOnlyColour, LOOKS, vxC, vxM, vxParse, WITH } from './description.ts';
import type { Entry } from './entry.ts';
import { removePart, splitExclusions } from './exclusions.ts';
import { vxPost } from './finish.ts';
import { vxKit } from './kit.ts';
import { vxMatch } from './naming.ts';
import { vxPaste } from './pasting.ts';
import { sculpture } from './sculpture.ts';
import { isLarge } from './sizes.ts';
import { isAlive, levelsOf, stack, stackedIn } from './stacking.ts';
import { VXB } from './table.ts';
import { darker, STONE } from './tones.ts';
import { corrected } from './typos.ts';
import { EXTRAS, FLAGS, type ModelPart, mentions, VXNUM, vxHas, withoutWords } from './words.ts';

export interface Generated {
  /** Whether the wish names something that the generator knows. */
  found: boolean;
  name?: string | null;
  /** The number of things side by side. */
  multi?: number;
  /** Whether the wish asks for more things than fit. */
  isFull?: true;
  /** Other things in the wish that the generator doesn't know. */
  lost?: string[];
}

const SEPARATOR = /\s*(?:[,&+]|\b(?:and|en|plus|next to|naast)\b)\s*/i;
const ARTICLE = /^(?:a|an|een|de|het|the)\s+/i;
/** Things in a pair look the same, such as shoes. */
const PAIR = /\b(?:pair|paar)\b/i;
const MAX_THINGS = 4;
/** Parts of a building that may look like things of their own: "a villa, a pool and a flag". */
const GROUNDS = [...FLAGS.pool, ...FLAGS.flag];
/** These need no additional Christmas lights. */
const FESTIVE = ['christmas tree', 'christmas wreath', 'bell'];
/** Things are drawn for a model of this size, and scaled to others. */
const REFERENCE_SIZE = [20, 20, 26] as const;
const VERSION = 7919;
const PLACEHOLDER_COLOUR = '#010203';

/** Called with each option that the wish asks for. */
type OnOption = (option: string) => void;

export function vxGen(V: VoxelModel, wish: string, mode: Entry[0], variant = 0): Generated {
  const text = splitCompounds(corrected(wish));
  const named = itemsIn(text, mode).map((item) =>
    splitCompanions(item, mode, (piece) => optionsIn(piece, mode)),
  );
  const all = named
    .flatMap(({ things }) => things)
    .flatMap((item) => Array<string>(countOf(item)).fill(item));
  const lost = named.flatMap((item) => item.lost);
  const result = arrange(V, text, all.slice(0, MAX_THINGS), mode, variant);
  return {
    ...result,
    ...(Math.max(all.length, ...all.map((item) => levelsOf(item, mode))) > MAX_THINGS && {
      isFull: true as const,
    }),
    ...(result.found && lost.length && { lost }),
  };
}

/** Returns the options that the wish asks for. */
function optionsIn(item: string, mode: Entry[0]) {
  const options: string[] = [];
  build(vxNew(...REFERENCE_SIZE), item, mode, 0, (option) => options.push(option));
  return options;
}

/** The places of things side by side, as fractions of the free space. */
const CORNERS = [
  [0, 1],
  [1, 0],
  [1, 1],
  [0, 0],
] as const;

/** Returns the fraction of the model that each thing takes. A fox is smaller than its tree. */
function sharesOf(items: string[], mode: Entry[0]) {
  const [alike, large, small] = items.length === 2 ? [0.6, 0.75, 0.45] : [0.5, 0.6, 0.4];
  const areLarge = items.map((item) => isLarge(vxMatch(item, mode)));
  return areLarge.map((each) => (new Set(areLarge).size < 2 ? alike : each ? large : small));
}

function arrange(V: VoxelModel, text: string, items: string[], mode: Entry[0], variant: number): Generated {
  clear(V);
  if (items.length > 1) {
    const shares = sharesOf(items, mode);
    let found = true;
    for (const [index, item] of items.entries()) {
      const side = Math.round((shares[index] as number) * V.X);
      const part = vxNew(side, side, V.Z);
      // Chairs around a table look the same, but cats don't.
      const match = vxMatch(item, mode);
      const look = match && isAlive(match) && !PAIR.test(item) ? index : items.indexOf(item);
      found = vxGen1(part, item, mode, variant + look).found && found;
      const [left, far] = CORNERS[index] as [number, number];
      vxPaste(V, part, left * (V.X - side), far * (V.Y - side));
    }
    return { found, multi: items.length };
  }
  const { small, big } = vxParse(text);
  if (!small || big) return vxGen1(V, text, mode, variant);
  const side = Math.round(0.7 * V.X);
  const part = vxNew(side, side, Math.round(0.75 * V.Z));
  const result = vxGen1(part, text, mode, variant);
  vxPaste(V, part, Math.round((V.X - side) / 2), Math.round((V.Y - side) / 2));
  return result;
}

/** Builds one thing, or a pile of at most `most`. The limit matters, as things that carry others are built twice. */
function vxGen1(V: VoxelModel, text: string, mode: Entry[0], variant = 0, most = MAX_THINGS): Generated {
  const pair = most > 1 && stackedIn(text, mode);
  if (pair) return stack(V, pair, (part, piece) => vxGen1(part, piece, mode, variant, most - 1));
  const result = build(V, text, mode, variant);
  if (variant % 2 === 0) return result;
  // If the wish leaves nothing to vary, the thing faces the other way instead.
  const first = vxNew(V.X, V.Y, V.Z);
  build(first, text, mode, 0);
  if (V.d.every((pair, cell) => pair === first.d[cell])) mirrorModel(V);
  return result;
}

function mirrorModel(V: VoxelModel) {
  const before = V.d.slice();
  for (const cell of before.keys()) {
    const [x, y] = [cell % V.X, Math.floor(cell / V.X) % V.Y];
    V.d[cell + (x - y) * (V.X - 1)] = before[cell] as number;
  }
}

function build(V: VoxelModel, text: string, mode: Entry[0], variant: number, onOption?: OnOption): Generated {
  const [rest, unwanted] = splitExclusions(text);
  const result = buildWhole(V, rest, mode, variant, undefined, onOption);
  const parts = vxMatch(rest, mode)?.[3] ?? [];
  for (const part of unwanted.filter((part) => parts.includes(part))) {
    const other = vxNew(V.X, V.Y, V.Z);
    buildWhole(other, rest, mode, variant, part);
    removePart(V, other, part);
  }
  return result;
}

/** Builds a thing completely. The part `sought` gets a colour that nothing else has, so that its cells can be found. */
function buildWhole(
  V: VoxelModel,
  text: string,
  mode: Entry[0],
  variant: number,
  sought?: ModelPart,
  onOption?: OnOption,
): Generated {
  clear(V);
  const wish = vxParse(text);
  if (sought) wish.parts[sought] = PLACEHOLDER_COLOUR;
  if (sought === 'roof') wish.roof = PLACEHOLDER_COLOUR;
  const match = vxMatch(text, mode);
  const subject = match?.[1][0] === 'statue' ? withoutWords(text, [...match[1], 'of', 'van']) : '';
  if (subject && vxMatch(subject, 'o')) {
    buildWhole(V, subject, mode, variant, sought);
    carve(V, vxC(wish, 0, STONE), vxM(wish, 'stone'));
    return { found: true, name: 'statue' };
  }
  const entry = match ?? (mode === 'b' ? VXB.find(([, [name]]) => name === 'tower') : null);
  const [kind, names, builder, parts] = entry ?? ['o', [], sculpture, []];
  const [name = null] = names;
  const [x, y, z] = REFERENCE_SIZE;
  const scale = kind === 'o' ? Math.min(V.X / x, V.Y / y, V.Z / z) : 1;
  const kit = vxKit(V, vxRng(vxSeed(text) + VERSION * variant), {
    scale,
    variant,
    asks(option) {
      const isAsked = mentions(wish.t, option);
      if (isAsked) onOption?.(option);
      return isAsked;
    },
  });
  builder(kit, adaptTo(wish, names, parts));
  // Things with their own lights get no others.
  const lights = wish.lights && !parts.includes('lights');
  vxPost(kit, { ...wish, lights, xmas: wish.xmas && !FESTIVE.includes(name ?? '') });
  // "A stone lion" is a statue, too.
  if (wish.mat === 'stone' && parts.includes('eyes')) carve(V, vxC(wish, 0, STONE), 'stone');
  if (wish.mat !== 'metal') V.p = V.p.map((pair) => pair && lacquered(...pair));
  return { found: Boolean(match) || vxHas(wish.t, ['building', 'gebouw']) >= 0, name };
}

/** Turns the model into a statue. Dark parts stay darker. */
function carve(V: VoxelModel, colour: string, material: Material) {
  V.p = V.p.map((pair) => pair && [darker(colour, 0.5 - Math.max(...vxRGB(pair[0])) / 510), material]);
}

/** Metal reflects the sky, which would make a red car look pink. Colourful metal becomes matte. */
function lacquered(colour: string, material: Material): [string, Material] {
  const channels = vxRGB(colour);
  const [most, least] = [Math.max(...channels), Math.min(...channels)];
  return [colour, material === 'metal' && most - least > 0.6 * most && most > 100 ? 'matte' : material];
}

function clear(V: VoxelModel) {
  V.d.fill(0);
  V.p = [null];
}

function itemsIn(text: string, mode: Entry[0]) {
  const items: string[] = [];
  let before = '';
  const pieces = text.split(SEPARATOR).map((part) => part.trim());
  for (const [index, piece] of pieces.entries()) {
    if (!piece) continue;
    const last = items.at(-1);
    const extras = WITH.test(` ${last} `) ? EXTRAS : mode === 'b' ? GROUNDS : [];
    const named = last ? withoutWords(piece, extras) : piece;
    const isStranger = !WITH.test(` ${last} `) && isSeparateThing(piece, pieces[index + 1]);
    const belongs = isOnlyColour(piece) || !(vxMatch(named, mode) || isStranger);
    if (!belongs) {
      items.push(`${before}${piece}`);
      before = '';
    } else if (last && !isOnlyColour(piece)) items[items.length - 1] = `${last} and ${piece}`;
    else before += `${piece} and `;
  }
  return items;
}

/** "A cat and a gnome" are two things, even if gnomes are unknown. "A cosy and warm house" is one. */
function isSeparateThing(piece: string, next: string | undefined) {
  const names = withoutWords(piece.replace(ARTICLE, ''), [...EXTRAS, ...LOOKS]);
  return ARTICLE.test(piece) && /[a-zà-ÿ]/i.test(names) && (!next || ARTICLE.test(next));
}

function countOf(item: string) {
  const [, count = ''] = item.replace(ARTICLE, '').match(/^(\d+|[a-z]+)\s/i) ?? [];
  const word = count.toLowerCase();
  return Math.min(MAX_THINGS + 1, (Object.hasOwn(VXNUM, word) && VXNUM[word]) || Number(count) || 1);
}
