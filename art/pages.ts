/** Loaded for no world by itself: whoever draws from the page asks for it (`askForPicture`). */
const NOWHERE = [99];

/** Pages that are made alike. Their names are part of the picture files' names. */
export const PAGES = {
  front: { file: '', isSnowy: true, hasIcons: true },
  later: { file: 'la-', isSnowy: true, hasIcons: true, comesLater: true },
  back: { file: 'b-', isSnowy: true, isBack: true },
  village: { file: 'v-', isSnowy: true, worlds: [2] },
  green: { file: 'gr-', isSnowy: true, worlds: [2, 7] },
  snow: { file: 'sn-', worlds: [5] },
  neon: { file: 'ne-', worlds: [6], alwaysNight: true },
  market: { file: 'mk-', isSnowy: true, comesLater: true },
  gardens: { file: 'ga-', isSnowy: true, worlds: [4], isPainted: true },
  furniture: { file: 'fk-', alwaysNoon: true, isPainted: true },
  vault: { file: 'vx-', alwaysNoon: true, isVault: true },
  vaultShop: { file: 'vault/', alwaysNoon: true, apart: true, larger: 3 },
  roads: { file: 'rd-', alwaysNoon: true },
  industry: { file: 'in-', isSnowy: true, hasIcons: true },
  ships: { file: 'tr-', comesLater: true },
  railway: { file: 'ix-', isSnowy: true },
  homes: { file: 'ck-', isSnowy: true, hasIcons: true },
  fronts: { file: 'fr-', isSnowy: true, hasIcons: true },
  people: { file: 'pp-', comesLater: true },
  players: { file: 'py-', alwaysNoon: true, isWorn: true },
  portraits: { file: 'pt-', alwaysNoon: true, isWorn: true },
  park: { file: 'pk-', isSnowy: true, worlds: [3] },
  rides: { file: 'ri-', book: 'park', isSplit: true },
  hall: { file: 'ch-', isSnowy: true, hasIcons: true },
  cars: { file: 'cr-' },
  races: { file: 'rc-', worlds: NOWHERE, larger: 2 },
  places: { file: 'pl-', isSnowy: true },
  faces: { file: 'fc-', alwaysNoon: true, worlds: NOWHERE, isSplit: true, larger: 5 },
  playersFaces: { file: 'pf-', alwaysNoon: true, isWorn: true, isSplit: true, larger: 5 },
  stages: { file: 'st-', alwaysNoon: true, worlds: NOWHERE, isSplit: true, larger: 4 },
  placesBack: { file: 'pb-', isSnowy: true, isBack: true },
  peopleHd: { file: 'ph-', alwaysNoon: true, book: 'people-hd', larger: 3, frames: 16 },
  playersHd: { file: 'yh-', alwaysNoon: true, book: 'people-hd', larger: 3, frames: 16, isWorn: true },
  roomsHd: { file: 'rh-', alwaysNoon: true, book: 'people-hd', larger: 2 },
  homesHd: { file: 'hh-', alwaysNoon: true, book: 'people-hd', larger: 2 },
  vaultHd: { file: 'vh-', alwaysNoon: true, book: 'people-hd', larger: 2 },
} satisfies Record<string, PageKind>;

export type Page = keyof typeof PAGES;

/** Files that tell where pictures lie, and how many of their pixels make one of the map's. */
export const BOOKS = { atlas: 3, 'people-hd': 3, park: 2 } as const;
export type Book = keyof typeof BOOKS;

export interface PageKind {
  readonly file: string;
  /** Loaded only once a building has been seen from behind. */
  readonly isBack?: true;
  /** Loaded once the city is seen. */
  readonly comesLater?: true;
  /** Each of its buildings has a small picture of its own by day, for tiles: a list of them loads no pages. */
  readonly hasIcons?: true;
  /** It snows on its pictures. */
  readonly isSnowy?: true;
  /** Loaded only while one of these worlds is shown. */
  readonly worlds?: readonly number[];
  /** The game makes the night picture itself: nothing on the page gives light. */
  readonly alwaysNoon?: true;
  /** Only icons show it by day. */
  readonly alwaysNight?: true;
  /** Furniture of which only a few pieces exist. */
  readonly isVault?: true;
  /** Each picture is a file of its own: a shop loads what it shows. */
  readonly apart?: true;
  /** A page for each subject, named by its code up to the first dash: whoever shows one loads no other. */
  readonly isSplit?: true;
  /** Its pictures are so many times as large as those of the map. */
  readonly larger?: number;
  /** Fewer frames will do where pictures are mostly shown smaller than they are, which smooths them. */
  readonly frames?: number;
  /** The list of pictures that it belongs to, where that isn't the city's: read only by who looks from near. */
  readonly book?: Book;
  /** Its pictures are grey, and players' skin, hair and clothes give them colours. */
  readonly isWorn?: true;
  /** Players paint parts of its pictures, those that `painted` marks. */
  readonly isPainted?: true;
}

/** How many pixels a picture on this page has for each of the map's. */
export function resolutionOf(page: Page): number {
  const { book = 'atlas', larger = 1 }: PageKind = PAGES[page];
  return BOOKS[book] * larger;
}
