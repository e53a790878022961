import { type Atlas, fetchPicture, readAtlas, type Sprite } from '../../map/pictures/sprites.ts';
import { type PlayersPage, readPage } from '../players/looks/players-pages.ts';

/** Pictures of people and furniture for rooms, where they are seen from near. The map never loads them. */

/** What the list adds to the codes of the map's pictures. */
const ENDING = '@hd';
const RETRY = 10_000;

let pages: Atlas['pages'] = [];
/** By the codes that their smaller ones have on the map. */
export let large: ReadonlyMap<string, Sprite> = new Map();

let reading: Promise<void> | undefined;

/** Reads where the pictures lie, once; after a failure the next call tries again. */
export function readLarge() {
  reading ??= readAtlas('people-hd').then((atlas) => {
    if (!atlas) {
      reading = undefined;
      return;
    }
    pages = atlas.pages;
    const sprites = Object.entries(atlas.sprites);
    large = new Map(sprites.map(([code, sprite]) => [code.slice(0, -ENDING.length), sprite]));
  });
  return reading;
}

/** Loads each page when it is first asked for, and answers nothing until it has come. */
function loader<Page>(load: (page: Atlas['pages'][number]) => Promise<Page>) {
  const asked = new Map<number, Promise<void>>();
  const loaded = new Map<number, Page>();
  async function ask(number: number) {
    try {
      const page = pages[number];
      if (page) loaded.set(number, await load(page));
    } catch {
      setTimeout(() => asked.delete(number), RETRY);
    }
  }
  return {
    get({ p }: Sprite) {
      if (!asked.has(p)) asked.set(p, ask(p));
      return loaded.get(p);
    },
  };
}

const pictures = loader(({ day }) => fetchPicture(day));
const players = loader(async ({ day, c = '' }): Promise<PlayersPage> => {
  const [picture, clothes] = await Promise.all([fetchPicture(day), fetchPicture(c)]);
  const page = readPage(picture, clothes);
  for (const read of [picture, clothes]) read.close();
  return page;
});

export const largePage = pictures.get;
export const largePlayersPage = players.get;
