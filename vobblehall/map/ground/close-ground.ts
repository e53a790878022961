import { groundKey } from '../pictures/ground-key.ts';
import { type Drawing, goOn } from '../pictures/kept-picture.ts';
import { isHurried, paintSquare, sliceOf } from '../pictures/painting-time.ts';
import { blockSig } from '../plots/signatures.ts';
import { isZooming } from '../view/zooming.ts';
import { type BlockPicture, drawBlock } from './block-picture.ts';

/** The place of an 8 × 8 block among the blocks. */
export type Place = readonly [bx: number, by: number];

interface Block extends BlockPicture {
  /** What it was drawn for: the light, all that lies there, and the view. */
  contents: string;
  view: string;
}

/** Pictures beyond the visible ones, for a player who pans to and fro. */
const SPARE = 16;
/** More pixels than this for each world pixel would fill the memory. */
const SHARPEST = 3;
/** Milliseconds after which a view is no longer being zoomed or turned. */
const STILL = 150;

/** Milliseconds a frame, while the map rests and while it moves. */
const SLICE = 8;
const MOVING_SLICE = 4;

/** The longest unseen come first. */
const kept = new Map<string, Block>();
let seen = { view: '', since: 0 };
/** How many were wanted when the map last rested. */
let room = 0;
/** How the map lay with the last call. */
let lay = '';

/** The block that is being drawn. */
let next: { id: string; contents: string; view: string; drawing: Drawing } | undefined;

/**
 * The pictures of these blocks' ground for a surface with this transform. Those that are missing or outdated are drawn one
 * after the other, a slice a call, but none while the map is being zoomed: until its turn a block keeps its last picture, or
 * has none. While the map rests the slices are longer, and those `around` are drawn for the next pan.
 */
export function groundChunks(places: readonly Place[], transform: DOMMatrix, around: () => readonly Place[]) {
  const lie = lieOf(transform);
  const view = String(lie);
  if (view !== seen.view) seen = { view, since: performance.now() };
  const isStill = performance.now() - seen.since > STILL;
  const light = groundKey();
  const isResting = lay === String(transform);
  lay = String(transform);
  const until = performance.now() + (isResting ? sliceOf(SLICE) : MOVING_SLICE);
  const blocks: Block[] = [];
  const wanted = isResting && !isHurried() ? [...places, ...around()] : places;
  room = isResting ? wanted.length : Math.max(room, wanted.length);
  let isLate = isZooming();
  for (const [index, place] of wanted.entries()) {
    const id = String(place);
    const contents = `${light}|${blockSig(...place)}`;
    const last = kept.get(id);
    const isOutdated = last?.contents !== contents || (isStill && last.view !== view);
    if (isOutdated && !isLate) {
      if (next?.id !== id || next.contents !== contents || next.view !== view)
        next = { id, contents, view, drawing: draw(place, lie, { contents, view }) };
      const { drawing } = next;
      if (paintSquare(() => goOn(drawing, until - performance.now()))) next = undefined;
      isLate = performance.now() >= until;
    }
    const block = kept.get(id);
    if (!block) continue;
    kept.delete(id);
    kept.set(id, block);
    if (index < places.length) blocks.push(block);
  }
  for (const id of kept.keys()) {
    if (kept.size <= room + SPARE) break;
    kept.delete(id);
  }
  return blocks;
}

function* draw([bx, by]: Place, lie: DOMMatrix, made: { contents: string; view: string }): Drawing {
  const block = yield* drawBlock(bx, by, lie);
  kept.set(`${bx},${by}`, { ...block, ...made });
}

/** The transform without its shift, and no sharper than the memory allows. */
function lieOf({ a, b, c, d }: DOMMatrix) {
  const less = Math.min(1, SHARPEST / Math.sqrt(Math.abs(a * d - b * c)));
  return new DOMMatrix([a * less, b * less, c * less, d * less, 0, 0]);
}
