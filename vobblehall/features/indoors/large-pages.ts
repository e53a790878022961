import { type Atlas, fetchPicture, readAtlas, type Sprite } from '../../map/pictures/sprites.ts';
import { type PlayersPage, readPage } from '../players/looks/players-pages.ts';

/** Large pictures of people and furniture for rooms. The map has smaller ones, and never loads these. */

/** The suffix of these pictures' codes in the atlas. */
const SUFFIX = '@hd';
const RETRY_DELAY_MS = 10_000;

let pages: Atlas['pages'] = [];
/** By code without the suffix, as the map's pictures have the same codes. */
export let large: ReadonlyMap<string, Sprite> = new Map();

let reading: Promise<void> | undefined;

/** Loads the list of pictures once. After a failure, the next call tries again. */
export function loadLarge() {
  reading ??= readAtlas('people-hd').then((atlas) => {
    if (!atlas) {
      reading = undefined;
      return;
    }
    pages = atlas.pages;
    const sprites = Object.entries(atlas.sprites);
    large = new Map(sprites.map(([code, sprite]) => [code.slice(0, -SUFFIX.length), sprite]));
  });
  return reading;
}

/** Loads pages on demand. `get` returns undefined until the page is loaded. */
function loader<Page>(load: (page: Atlas['pages'][number]) => Promise<Page>) {
  const requests = new Map<number, Promise<void>>();
  const loaded = new Map<number, Page>();
  async function ask(number: number) {
    try {
      const page = pages[number];
      if (page) loaded.set(number, await load(page));
    } catch {
      setTimeout(() => requests.delete(number), RETRY_DELAY_MS);
    }
  }
  return {
    get({ p }: Sprite) {
      if (!requests.has(p)) requests.set(p, ask(p));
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
