import { betweenFrames } from '../pictures/between-frames.ts';
import { groundKey } from '../pictures/ground-key.ts';
import { type Drawing, goOn } from '../pictures/kept-picture.ts';
import { paintSquare, sliceOf } from '../pictures/painting-time.ts';
import { blockSignature } from '../plots/signatures.ts';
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

/** Milliseconds a frame. */
const SLICE = 4;

/** The longest unseen come first. */
const kept = new Map<string, Block>();
let last = { view: '', since: 0 };

/** The block that is being drawn. */
let next: { id: string; contents: string; view: string; drawing: Drawing } | undefined;

/** Those that have got another picture since somebody asked. */
let renewed: Place[] = [];

/**
 * Draws the ground of blocks for a surface with this transform. Of those that are `seen` and missing or outdated, each call
 * draws a slice; all that are `near` follow between the frames. Until its turn a block keeps its last picture, or has none.
 * Tells which have another one since the last call.
 */
export function renewBlocks(seen: readonly Place[], transform: DOMMatrix, near: readonly Place[]) {
  const lie = lieOf(transform);
  const view = String(lie);
  if (view !== last.view) last = { view, since: performance.now() };
  const isStill = performance.now() - last.since > STILL;
  const light = groundKey();
  /** Tells whether all of them are as they should be. */
  const drawAll = (wanted: readonly Place[], until: number) =>
    wanted.every((place) => {
      const contents = `${light}|${blockSignature(...place)}`;
      const block = kept.get(String(place));
      const isOutdated = block?.contents !== contents || (isStill && block.view !== view);
      return !isOutdated || (drawNext(place, lie, { contents, view }, until) && performance.now() < until);
    });
  drawAll(seen, performance.now() + sliceOf(SLICE));
  betweenFrames('the ground', (until) => drawAll(near, until));
  forget(near);
  const better = renewed;
  renewed = [];
  return better;
}

/** Whatever is near stays, though it may not have been seen for long. */
function forget(near: readonly Place[]) {
  const most = near.length + SPARE;
  if (kept.size <= most) return;
  const ids = new Set(near.map(String));
  for (const id of kept.keys()) if (kept.size > most && !ids.has(id)) kept.delete(id);
}

/** The pictures of these blocks, as far as there are any. */
export function knownBlocks(places: readonly Place[]) {
  return places.flatMap((place) => {
    const id = String(place);
    const block = kept.get(id);
    if (!block) return [];
    kept.delete(id);
    kept.set(id, block);
    return block;
  });
}

/** Frees all of them. */
export function forgetBlocks() {
  kept.clear();
  next = undefined;
}

/** Goes on with a block until then, and tells whether it's done. */
function drawNext(place: Place, lie: DOMMatrix, made: Pick<Block, 'contents' | 'view'>, until: number) {
  const id = String(place);
  if (next?.id !== id || next.contents !== made.contents || next.view !== made.view)
    next = { id, ...made, drawing: draw(place, lie, made) };
  const { drawing } = next;
  if (!paintSquare(() => goOn(drawing, until - performance.now()))) return false;
  next = undefined;
  return true;
}

function* draw([bx, by]: Place, lie: DOMMatrix, made: Pick<Block, 'contents' | 'view'>): Drawing {
  const block = yield* drawBlock(bx, by, lie);
  kept.set(`${bx},${by}`, { ...block, ...made });
  renewed.push([bx, by]);
}

/** The transform without its shift, and no sharper than the memory allows. */
function lieOf({ a, b, c, d }: DOMMatrix) {
  const less = Math.min(1, SHARPEST / Math.sqrt(Math.abs(a * d - b * c)));
  return new DOMMatrix([a * less, b * less, c * less, d * less, 0, 0]);
}
