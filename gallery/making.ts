import { drawPixels } from '../backend/city/creations/pixel-artist.ts';
import { crCat } from '../records/creations/categories.ts';
import { petFrom } from '../records/creations/pets.ts';
import { readWork } from '../records/creations/readers.ts';
import { rideFrom } from '../records/creations/rides.ts';
import { signFrom } from '../records/creations/signs.ts';
import type { MusicTrack } from '../records/creations/tunes.ts';
import { writeName } from '../vobblehall/features/creations/kit/lettering.ts';
import { crPack } from '../vobblehall/features/creations/kit/packing.ts';
import { drawSkin, skinFrom } from '../vobblehall/features/creations/makers/clothes/window.ts';
import { pictureOfHouse } from '../vobblehall/features/creations/makers/houses/picture.ts';
import { coverOf } from '../vobblehall/features/creations/makers/music/cover.ts';
import { drawPet } from '../vobblehall/features/creations/makers/pets/window.ts';
import { pictureOf } from '../vobblehall/features/creations/makers/pixels/board.ts';
import { drawRide } from '../vobblehall/features/creations/makers/rides/window.ts';
import { drawSign } from '../vobblehall/features/creations/makers/signs/drawing.ts';
import { pictureFor } from '../vobblehall/features/creations/studio/saved-picture.ts';
import { asWork, built, parseWork } from '../vobblehall/features/creations/studio/work.ts';
import { pictureOf as spriteOf } from '../vobblehall/features/houses/drawing/things.ts';
import { requestPicture, SPR, sprLoad, sprLoad2 } from '../vobblehall/map/pictures/sprites.ts';
import { gallery } from './gallery.ts';
import type { Work } from './works/work.ts';

interface Finished {
  data: object | null;
  picture: HTMLCanvasElement | string;
}

/** Functions that create each category of work. Works of other categories are skipped. */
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
  sign: (data) => ({ data, picture: drawn((surface) => drawSign(surface, signFrom(data.sign))) }),
  pet: (data, name) => ({ data, picture: drawn((surface) => drawPet(surface, petFrom(data.pet)), name) }),
  vehicle: (data, name) => ({ data, picture: drawn((surface) => drawRide(surface, rideFrom(data.v)), name) }),
  skin: (data) => ({ data, picture: drawn((surface) => drawSkin(surface, skinFrom(data)), '', [420, 520]) }),
  music: (data, name) => ({ data, picture: coverOf(data.mus as MusicTrack, name) }),
};
MAKERS.blueprint = MAKERS.house as (typeof MAKERS)[string];

/** Draws a work, and its name if given. */
function drawn(draw: (surface: CanvasRenderingContext2D) => void, name = '', [width, height] = [512, 512]) {
  const picture = Object.assign(document.createElement('canvas'), { width, height });
  const surface = picture.getContext('2d');
  if (surface) draw(surface);
  if (surface && name) writeName(surface, name);
  return picture;
}

async function bringLetters() {
  const file = 'url(/vobblehall/fonts/dm-sans-latin-wght-normal.woff2)';
  document.fonts.add(await new FontFace('DM Sans', file, { weight: '100 1000' }).load());
}

async function render(data: Work['data']) {
  const { making } = built({ ...parseWork({}), ...data, isByHand: false }, 0);
  return { data: asWork(making), picture: await pictureFor(making) };
}

/** Furniture and trees need sprites, which load one by one. */
async function bringPieces({ g = [] }: Work['data']) {
  await sprLoad();
  sprLoad2();
  const codes = (g as Parameters<typeof spriteOf>[0][]).flatMap((item) => spriteOf(item) ?? []);
  const isHere = (code: string) => SPR.D[SPR.m.get(code)?.p ?? -1] !== undefined;
  while (!codes.every(isHere)) {
    for (const code of codes) requestPicture(code);
    await new Promise((done) => setTimeout(done, 50));
  }
}

/** All works with their pictures as data URLs. Categories alternate. */
export async function finishAll() {
  await bringLetters();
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
