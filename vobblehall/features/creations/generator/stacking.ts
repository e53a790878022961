/** Things that stand on others: "a knight on a horse", "een kat op de bank", "a duck in a bath". */
import { type VoxelModel, vxBounds, vxGet, vxNew } from '../../../../records/creations/voxels.ts';
import type { Entry } from './entry.ts';
import { vxMatch } from './naming.ts';
import { vxPaste } from './pasting.ts';

const ON_PHRASE = /^(.+?)\s(?:on|op|te|riding|rides)\s(.+)$/i;
const IN_PHRASE = /^(.+?)\sin\s(.+)$/i;
/** People and animals "in" these are placed on top. */
const OPEN_THINGS = ['bath', 'bed', 'boat', 'christmas tree', 'palm', 'sleigh', 'swimming pool', 'tree'];
/** "A man with a flower on his hat" */
const POSSESSIVE = /^(?:his|her|its|their|zijn|haar|hun)\s/i;

/** "On a pirate's shoulder", "op de schouder van een piraat" */
const LIMB = 'shoulder|head|back|arm|hand|lap|nose|schouder|hoofd|rug|schoot|hand|neus';
const OF_WHOM = [
  new RegExp(`['’]s? (?:${LIMB})s?\\b`, 'i'),
  new RegExp(`\\b(?:the|de|het) (?:${LIMB})s? (?:of|van) `, 'i'),
];

interface Stacked {
  upper: string;
  lower: string;
  /** Riders sit astride, with the lower thing between their legs. */
  isRider: boolean;
}

export function stackedIn(text: string, mode: Entry[0]): Stacked | null {
  const [, upper = '', place = ''] = text.match(ON_PHRASE) ?? [];
  const lower = OF_WHOM.reduce((words, limb) => words.replace(limb, ''), place);
  const [above, below] = namesOf(upper, lower, mode);
  if (!above || !below || POSSESSIVE.test(lower)) return insideOf(text, mode);
  const isRider = isAlive(above) && isAlive(below) && below[3].includes('tail');
  // A swing has a beam above its seat.
  const canStand = above[0] === 'o' && below[0] === 'o' && below[1][0] !== 'swing';
  return isRider || canStand ? { upper, lower, isRider } : null;
}

/** The number of things on top of each other. */
export function levelsOf(text: string, mode: Entry[0]): number {
  const pair = stackedIn(text, mode);
  return pair ? levelsOf(pair.upper, mode) + levelsOf(pair.lower, mode) : 1;
}

function insideOf(text: string, mode: Entry[0]): Stacked | null {
  const [, upper = '', lower = ''] = text.match(IN_PHRASE) ?? [];
  const [above, below] = namesOf(upper, lower, mode);
  const fits = above && isAlive(above) && OPEN_THINGS.includes(below?.[1][0] as string);
  return fits ? { upper, lower, isRider: false } : null;
}

function namesOf(upper: string, lower: string, mode: Entry[0]) {
  return [upper, lower].map((piece) => (piece ? vxMatch(piece, mode) : null));
}

export function isAlive([, , , parts]: Entry) {
  return parts.includes('eyes');
}

export function stack<Result>(
  V: VoxelModel,
  { upper, lower, isRider }: Stacked,
  build: (part: VoxelModel, text: string) => Result,
) {
  const sized = (share: number) =>
    vxNew(Math.round(share * V.X), Math.round(share * V.Y), Math.round(share * V.Z));
  const above = sized(0.5);
  const result = build(above, upper);
  let spot: [x: number, y: number, z: number] = [0, 0, 0];
  // If the pile is too high for the model, the lower thing gets smaller.
  for (const share of isRider ? [0.8] : [0.8, 0.6]) {
    const below = sized(share);
    build(below, `${lower} without a vase and sails`);
    V.d.fill(0);
    V.p = [null];
    vxPaste(V, below, Math.round((V.X - below.X) / 2), Math.round((V.Y - below.Y) / 2));
    spot = isRider ? saddleOf(V) : shelfOf(V, above);
    if (spot[2] + (vxBounds(above)?.[5] ?? 0) < V.Z) break;
  }
  vxPaste(V, above, ...spot);
  return result;
}

function saddleOf(V: VoxelModel): [x: number, y: number, z: number] {
  const [x, y] = [Math.floor(V.X / 2), Math.round(0.36 * V.Y)];
  // The legs hang down on both sides.
  const saddle = Math.max(0, heightAt(V, x, y) - 1 - Math.round(0.1 * V.X));
  return [Math.round(0.25 * V.X), y - Math.round(0.25 * V.Y), saddle];
}

/** Finds the best place on a model: near the middle, and with as much of the thing supported as possible. */
function shelfOf(V: VoxelModel, thing: VoxelModel): [x: number, y: number, z: number] {
  const [x0, y0, , x1, y1] = vxBounds(thing) ?? [0, 0, 0, 0, 0, 0];
  const [wide, deep] = [x1 - x0 + 1, y1 - y0 + 1];
  let best: [x: number, y: number, z: number] = [0, 0, 0];
  let most = -Infinity;
  for (let y = 0; y <= V.Y - deep; y++)
    for (let x = 0; x <= V.X - wide; x++) {
      const heights = Array.from({ length: wide * deep }, (_, cell) =>
        heightAt(V, x + (cell % wide), y + Math.floor(cell / wide)),
      );
      const top = Math.max(...heights);
      const support = heights.filter((height) => height === top).length / heights.length;
      const aside = Math.hypot(x + wide / 2 - V.X / 2, y + deep / 2 - V.Y / 2) / V.X;
      if (top && support - aside > most) [most, best] = [support - aside, [x - x0, y - y0, top]];
    }
  return best;
}

function heightAt(V: VoxelModel, x: number, y: number) {
  let height = V.Z;
  while (height > 0 && !vxGet(V, x, y, height - 1)) height--;
  return height;
}
