/*
 * Builds a grid of example wishes, each a button with a generated picture. The grid is returned at
 * once, and pictures appear as the shared queue finishes them. Finished and pending pictures are
 * kept by wish, so another grid doesn't generate them again.
 */
import { MODEL_SIZES, vxNew } from '../../../../records/creations/voxels.ts';
import { el } from '../../../shared/elements.ts';
import { vxGen } from '../generator/generate.ts';
import { VXHINTS } from '../generator/hints.ts';
import { standingPicture } from './saved-picture.ts';

const MAX_IDEAS = 6;
const WIDTH = 150;
const pictures = new Map<string, Promise<HTMLCanvasElement>>();

export function ideas(mode: 'o' | 'b', choose: (wish: string) => void) {
  const grid = el('div', 'stideas');
  for (const wish of VXHINTS[mode].slice(0, MAX_IDEAS)) {
    const tile = el('button');
    tile.type = 'button';
    tile.onclick = () => choose(wish);
    const picture = el('i');
    tile.append(picture, el('span', null, wish));
    grid.append(tile);
    // Adds a copy, as a canvas can only be in one place on the page and the cached one may be
    // needed again.
    void pictureOf(wish, mode).then((drawn) => picture.append(copyOf(drawn)));
  }
  return grid;
}

/** Builds the pictures one at a time, as each blocks the page for a moment. */
let queue: Promise<unknown> = Promise.resolve();

function pictureOf(wish: string, mode: 'o' | 'b') {
  const cached = pictures.get(wish);
  if (cached) return cached;
  const picture = queue.then(rest).then(() => {
    const model = vxNew(...MODEL_SIZES[mode === 'o' ? 'object' : 2]);
    vxGen(model, wish, mode);
    return standingPicture(model, WIDTH, { isCalm: true });
  });
  // Swallows a failure here, as otherwise one failed picture would stop all that are queued after
  // it.
  queue = picture.catch(() => {});
  pictures.set(wish, picture);
  return picture;
}

function rest() {
  // The pause lets the page respond between two pictures.
  return new Promise((rested) => setTimeout(rested, 30));
}

function copyOf(picture: HTMLCanvasElement) {
  const copy = el('canvas');
  Object.assign(copy, { width: picture.width, height: picture.height });
  copy.getContext('2d')?.drawImage(picture, 0, 0);
  return copy;
}
