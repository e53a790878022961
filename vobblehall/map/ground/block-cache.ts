import { type Drawing, runFor } from '../pictures/cached-picture.ts';
import { groundKey } from '../pictures/ground-key.ts';
import { paintChunk } from '../pictures/painting-time.ts';
import { blockSignature, cachedPerCity } from '../plots/signatures.ts';
import { type BlockPicture, drawBlock } from './block-picture.ts';

/** The position of an 8 × 8 block among the blocks. */
export type BlockPosition = readonly [bx: number, by: number];

interface Block extends BlockPicture {
  /** What it was drawn for: light and contents, and the scale with the rotation. */
  contents: string;
  view: string;
}

/** The maximum number of cached pixels. Blocks that are needed together are always cached. */
const MAX_PIXELS = 6_000_000;
const MIN_BLOCKS = 8;
/** The maximum number of device pixels for each world pixel, to save memory. */
const MAX_SHARPNESS = 3;

/** The least recently used come first. */
const cache = new Map<string, Block>();
let pixels = 0;

let next: { id: string; contents: string; view: string; drawing: Drawing } | undefined;

/** The contents of all requested blocks at that time. */
const signatures = new Map<BlockPosition, string>();
const city = cachedPerCity(() => ({}));
let last = city();

/** Draws missing and stale blocks for this transform until the deadline. Returns whether all are done. */
export function renewBlocks(places: readonly BlockPosition[], transform: DOMMatrix, until: number) {
  const blockTransform = withoutOffset(transform);
  const view = String(blockTransform);
  const light = groundKey();
  return places.every((place) => {
    const signature = blockSignature(...place);
    signatures.set(place, signature);
    const contents = `${light}|${signature}`;
    const block = cache.get(String(place));
    return (
      (block?.contents === contents && block.view === view) ||
      drawNext(place, blockTransform, { contents, view }, until)
    );
  });
}

export function changedBlocks() {
  if (last === city()) return [];
  last = city();
  return [...signatures].flatMap(([place, signature]) =>
    blockSignature(...place) === signature ? [] : [place],
  );
}

export function cachedBlocks(places: readonly BlockPosition[]) {
  return places.flatMap((place) => {
    const id = String(place);
    const block = cache.get(id);
    if (!block) return [];
    cache.delete(id);
    cache.set(id, block);
    return block;
  });
}

export function clearBlocks() {
  cache.clear();
  pixels = 0;
  next = undefined;
}

/** Draws a block until the deadline, and returns whether it is done. */
function drawNext(
  place: BlockPosition,
  transform: DOMMatrix,
  state: Pick<Block, 'contents' | 'view'>,
  until: number,
) {
  const id = String(place);
  if (next?.id !== id || next.contents !== state.contents || next.view !== state.view)
    next = { id, ...state, drawing: draw(place, transform, state) };
  const { drawing } = next;
  if (!paintChunk(() => runFor(drawing, until - performance.now()))) return false;
  next = undefined;
  return true;
}

function* draw(place: BlockPosition, transform: DOMMatrix, state: Pick<Block, 'contents' | 'view'>): Drawing {
  const block = yield* drawBlock(...place, transform);
  const id = String(place);
  forget(id);
  cache.set(id, { ...block, ...state });
  pixels += pixelsOf(block);
  for (const oldest of cache.keys()) {
    if (pixels <= MAX_PIXELS || cache.size <= MIN_BLOCKS) break;
    forget(oldest);
  }
}

function forget(id: string) {
  const block = cache.get(id);
  if (block) pixels -= pixelsOf(block);
  cache.delete(id);
}

function pixelsOf({ picture }: BlockPicture) {
  return picture.width * picture.height;
}

/** The transform without its offset, limited to `MAX_SHARPNESS`. */
function withoutOffset({ a, b, c, d }: DOMMatrix) {
  const less = Math.min(1, MAX_SHARPNESS / Math.sqrt(Math.abs(a * d - b * c)));
  return new DOMMatrix([a * less, b * less, c * less, d * less, 0, 0]);
}
