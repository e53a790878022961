/** No world loads these pages by itself. The game requests them with `requestPicture`. */
const NO_WORLD = [99];

/** All kinds of atlas pages. `file` is part of their file names. */
export const PAGES = {
  front: { file: '', isSnowy: true, hasIcons: true },
  later: { file: 'la-', isSnowy: true, hasIcons: true, isDeferred: true },
  back: { file: 'b-', isSnowy: true, isBack: true },
  village: { file: 'v-', isSnowy: true, worlds: [2] },
  green: { file: 'gr-', isSnowy: true, worlds: [2, 7] },
  snow: { file: 'sn-', worlds: [5] },
  neon: { file: 'ne-', worlds: [6], alwaysNight: true },
  market: { file: 'mk-', isSnowy: true, isDeferred: true },
  gardens: { file: 'ga-', isSnowy: true, worlds: [4], isPainted: true },
  furniture: { file: 'fk-', alwaysNoon: true, isPainted: true },
  vault: { file: 'vx-', alwaysNoon: true, isVault: true },
  vaultShop: { file: 'vault/', alwaysNoon: true, apart: true, larger: 3 },
  roads: { file: 'rd-', alwaysNoon: true },
  industry: { file: 'in-', isSnowy: true, hasIcons: true },
  ships: { file: 'tr-', isDeferred: true },
  railway: { file: 'ix-', isSnowy: true },
  homes: { file: 'ck-', isSnowy: true, hasIcons: true },
  fronts: { file: 'fr-', isSnowy: true, hasIcons: true },
  people: { file: 'pp-', isDeferred: true },
  players: { file: 'py-', alwaysNoon: true, isTinted: true },
  portraits: { file: 'pt-', alwaysNoon: true, isTinted: true },
  park: { file: 'pk-', isSnowy: true, worlds: [3] },
  rides: { file: 'ri-', atlas: 'park', isSplit: true },
  hall: { file: 'ch-', isSnowy: true, hasIcons: true },
  cars: { file: 'cr-' },
  races: { file: 'rc-', worlds: NO_WORLD, larger: 2 },
  places: { file: 'pl-', isSnowy: true },
  faces: { file: 'fc-', alwaysNoon: true, worlds: NO_WORLD, isSplit: true, larger: 5 },
  playersFaces: { file: 'pf-', alwaysNoon: true, isTinted: true, isSplit: true, larger: 5 },
  stages: { file: 'st-', alwaysNoon: true, worlds: NO_WORLD, isSplit: true, larger: 4 },
  placesBack: { file: 'pb-', isSnowy: true, isBack: true },
  peopleHd: { file: 'ph-', alwaysNoon: true, atlas: 'people-hd', larger: 3, frames: 16 },
  playersHd: { file: 'yh-', alwaysNoon: true, atlas: 'people-hd', larger: 3, frames: 16, isTinted: true },
  roomsHd: { file: 'rh-', alwaysNoon: true, atlas: 'people-hd', larger: 2 },
  homesHd: { file: 'hh-', alwaysNoon: true, atlas: 'people-hd', larger: 2 },
  vaultHd: { file: 'vh-', alwaysNoon: true, atlas: 'people-hd', larger: 2 },
} satisfies Record<string, PageKind>;

export type Page = keyof typeof PAGES;

/** Atlas files, with their resolution in pixels per map pixel. */
export const ATLASES = { atlas: 3, 'people-hd': 3, park: 2 } as const;
export type AtlasName = keyof typeof ATLASES;

export interface PageKind {
  readonly file: string;
  /** Loaded when a building is first seen from behind. */
  readonly isBack?: true;
  /** Loaded after the first view. */
  readonly isDeferred?: true;
  /** Each building also has a small picture, so that lists don't load the page. */
  readonly hasIcons?: true;
  /** Has a snow layer. */
  readonly isSnowy?: true;
  /** Loaded only in these worlds. */
  readonly worlds?: readonly number[];
  /** Nothing on it glows at night, so the game computes the night page from the day's. */
  readonly alwaysNoon?: true;
  /** Only icons show it by day. */
  readonly alwaysNight?: true;
  /** Limited-edition furniture. */
  readonly isVault?: true;
  /** Each picture has a file of its own, so that shops load only what they show. */
  readonly apart?: true;
  /** Split into pages by subject, such as `gokarts` for `gokarts_red`, which can be loaded alone. */
  readonly isSplit?: true;
  /** Resolution, as a multiple of the atlas file's. */
  readonly larger?: number;
  /** Rendering passes. Pictures that are mostly scaled down need fewer. */
  readonly frames?: number;
  /** The atlas file that lists it, if not the city's. The others are only loaded for close-ups. */
  readonly atlas?: AtlasName;
  /** Drawn in grey. The game adds the colours of a player's skin, hair and clothes. */
  readonly isTinted?: true;
  /** Players choose the colour of parts that are marked with `painted`. */
  readonly isPainted?: true;
}

/** Pixels per map pixel. */
export function resolutionOf(page: Page): number {
  const { atlas = 'atlas', larger = 1 }: PageKind = PAGES[page];
  return ATLASES[atlas] * larger;
}
