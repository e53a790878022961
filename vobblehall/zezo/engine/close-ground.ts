import { drawBlock } from './block-picture.ts';
import { groundKey } from './ground-key.ts';
import { blockSig } from './signatures.ts';
import type { WorldPicture } from './world-picture.ts';

/** The place of an 8 × 8 block among the blocks. */
export type Place = readonly [bx: number, by: number];

/** Pictures beyond the visible ones, for a player who pans to and fro. */
const SPARE = 24;

/** The longest unseen come first. */
const blocks = new Map<string, { key: string; kept: WorldPicture }>();

/**
 * Sharp pictures of these blocks' ground, at `sharpness` pixels for each world pixel. One that is missing or
 * outdated is drawn with each call: until its turn a block keeps its last picture, or has none.
 */
export function groundChunks(places: readonly Place[], sharpness: number) {
  const light = groundKey();
  let isTimeUp = false;
  const pictures: WorldPicture[] = [];
  for (const [bx, by] of places) {
    const id = `${bx},${by}`;
    const key = `${sharpness}|${light}|${blockSig(bx, by)}`;
    let block = blocks.get(id);
    if (block?.key !== key && !isTimeUp) {
      block = { key, kept: drawBlock(bx, by, sharpness) };
      isTimeUp = true;
    }
    if (!block) continue;
    blocks.delete(id);
    blocks.set(id, block);
    pictures.push(block.kept);
  }
  for (const id of blocks.keys()) {
    if (blocks.size <= places.length + SPARE) break;
    blocks.delete(id);
  }
  return pictures;
}
