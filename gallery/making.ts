import { drawPixels } from '../backend/city/creations/pixel-artist.ts';
import { crCat } from '../records/creations/categories.ts';
import { readWork } from '../records/creations/readers.ts';
import type { MusicTrack } from '../records/creations/tunes.ts';
import { crPack } from '../vobblehall/features/creations/kit/packing.ts';
import { pictureOfHouse } from '../vobblehall/features/creations/makers/houses/picture.ts';
import { coverOf } from '../vobblehall/features/creations/makers/music/cover.ts';
import { pictureOf } from '../vobblehall/features/creations/makers/pixels/board.ts';
import { pictureFor } from '../vobblehall/features/creations/studio/saved-picture.ts';
import { asWork, built, fromWork } from '../vobblehall/features/creations/studio/work.ts';
import { pictureOf as spriteOf } from '../vobblehall/features/houses/drawing/things.ts';
import { SPR, sprAsk, sprLoad, sprLoad2 } from '../vobblehall/map/pictures/sprites.ts';
import { gallery } from './gallery.ts';
import type { Work } from './works/work.ts';

interface Finished {
  data: object | null;
  picture: HTMLCanvasElement | string;
}

/** How a work is made from what its maker has said. What no maker of the game can make yet has none. */
const MAKERS: Record<string, (data: Work['data'], name: string) => Finished | Promise<Finished>> = {
  art({ words }) {
    const px = drawPixels(String(words)) ?? '';
    return { data: { px }, picture: pictureOf(px) };
  },
  async house(design) {
    await bringPieces(design);
    return { data: design, picture: pictureOfHouse(design) };
  },
  object: render,
  art3d: render,
  building: render,
  music: (data, name) => ({ data, picture: coverOf(data.mus as MusicTrack, name) }),
};
MAKERS.blueprint = MAKERS.house as (typeof MAKERS)[string];

async function render(data: Work['data']) {
  const { making } = built({ ...fromWork({}), ...data, isByHand: false }, 0);
  return { data: asWork(making), picture: await pictureFor(making) };
}

/** Furniture and trees are drawn from pictures that come one by one. */
async function bringPieces({ g = [] }: Work['data']) {
  await sprLoad();
  sprLoad2();
  const codes = (g as Parameters<typeof spriteOf>[0][]).flatMap((item) => spriteOf(item) ?? []);
  const isHere = (code: string) => SPR.D[SPR.m.get(code)?.p ?? -1] !== undefined;
  while (!codes.every(isHere)) {
    for (const code of codes) sprAsk(code);
    await new Promise((done) => setTimeout(done, 50));
  }
}

/** Everything that can be made, with its picture as a data address. One of each kind follows the other. */
export async function finishAll() {
  const finished = [];
  const made = new Map<string, number>();
  for (const { data: said, ...work } of gallery) {
    const cat = crCat({ kind: work.kind, data: said });
    const make = MAKERS[cat];
    if (!make) continue;
    const turn = made.get(cat) ?? 0;
    made.set(cat, turn + 1);
    const { data, picture } = await make(said, work.name);
    const kept = readWork(work.kind, data);
    if (!kept) throw new Error(`"${work.name}" can't be made.`);
    const packed = typeof picture === 'string' ? picture : crPack(picture);
    finished.push({ turn, work: { ...work, data: kept, picture: packed } });
  }
  finished.sort((one, other) => one.turn - other.turn);
  return finished.map(({ work }) => work);
}

Object.assign(window, { finishAll });
