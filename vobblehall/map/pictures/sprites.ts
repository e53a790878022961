import { toast } from '../../core/message.ts';
import { tabOf } from '../../core/page/tabs.ts';
import { describeFailure, NewVersion } from '../../core/parts.ts';
import { slot } from '../../core/slot.ts';
import { fetchWithTimeout } from '../../shared/fetch-with-timeout.ts';
import { CUR, envUpdate } from '../light/light.ts';
import { IH } from '../shapes/bulk.ts';
import type { Surface } from '../shapes/paint.ts';
import { buildingsChanged, zezoPanel } from '../showing.ts';
import { ZEZO } from '../state.ts';
import { clearCopies, clearCopiesOf, isShown } from './cached-sprites.ts';
import { groundChanged } from './ground-key.ts';
import { fullPagesNeeded, isSmall, markSmall, watchForInteraction } from './small-pages.ts';
import { forgetSnowCuts } from './snow-cover.ts';

/** The bounds of a sprite on its atlas page, and the point that stands on the ground, in pixels. */
export interface Sprite {
  x: number;
  y: number;
  w: number;
  h: number;
  ax: number;
  ay: number;
  /** The index of its page. */
  p: number;
  /** 1: also has a small picture for tiles. */
  i?: 1;
}

interface Page {
  day: string;
  night: string;
  /** 1: buildings from behind, loaded on demand. */
  b: 0 | 1;
  /** The worlds that need this page. */
  w?: number[];
  /** 1: not needed for the first view. */
  l?: 1;
  /** 1: the night picture is computed from the day's. */
  nm?: 1;
  /** 1: only icons need the day picture. */
  nt?: 1;
  /** 1: for the storage catalogue. */
  vx?: 1;
  /** From an additional atlas, loaded on demand. */
  isAdded?: true;
  /** The mask of the clothes on it. */
  c?: string;
  snow?: string;
  /** Both at half size, for the zoomed-out view. */
  small?: Record<Look, string>;
}

export interface Atlas {
  R?: number;
  pages: Page[];
  sprites: Record<string, Sprite>;
}

type Picture = ImageBitmap | HTMLCanvasElement;

/** Day or night. */
export type Look = 'd' | 'n';
/** Day, night or snow. */
type Sheet = Look | 's';

const FOLDER = '/vobblehall/zezo/';
const MAX_ATTEMPTS = 3;
const RETRY_DELAY_MS = 30_000;
/**
 * Milliseconds that the first drawing of the city waits for the next page, and for all of them. On slow phones, drawing
 * shapes instead would take seconds and delay the sprites.
 */
const MAX_GAP_MS = 2500;
const MAX_WAIT_MS = 6000;
/** Milliseconds that are reserved for painting the first view. */
const FIRST_VIEW_MS = 300;

/** All sprites of the maps. */
export const SPR = {
  /** The first pages have loaded or failed. */
  ok: false,
  /** By code. */
  m: new Map<string, Sprite>(),
  pages: [] as Page[],
  /** Page pixels per world pixel. */
  R: 3,
  /** The pages by day and by night. */
  D: [] as (Picture | undefined)[],
  N: [] as (Picture | undefined)[],
  /** The snow, at half size. */
  S: [] as (Picture | undefined)[],
  /** When missing pages were last requested; 0 requests them in the next frame. */
  t: 0,
  /** Set while drawing a building from behind. */
  back: false,
};

/**
 * Called when a page has loaded, to repaint what was drawn without it. `isLate` marks the first picture of a page that
 * isn't needed for the first view: nothing is repainted unless it was missing.
 */
export const pictureArrived = slot((page: number, look: Sheet, isLate = false) => {
  if (!SPR.ok || (isLate && !missed.has(page))) return;
  clearCopies();
  buildingsChanged();
  if (look === 'd' && page === SPR.m.get('rd_EW')?.p) groundChanged();
});

/** The same for pages of additional atlases. */
export const addedPageArrived = slot((page: number, _look: Sheet) => {
  for (const sprite of SPR.m.values()) if (sprite.p === page) clearCopiesOf(sprite);
});

/** Furniture and players' clothes are only loaded on demand. */
const ON_DEMAND = /^(f[uk]_|hat_|look_)/;

let isRequested = false;
let requestedAt = 0;
/** When the atlas or the last of its first pages arrived. */
let loadedAt = 0;
let wantsBackViews = false;
/** The world that the player is flying to. */
let nextWorld = 0;
/** Pages with sprites on the maps. */
let outdoors = new Set<number>();
/** Pages that were requested although the current world doesn't need them. */
const requested = new Set<number>();
/** Those requested when the player left for another world. */
let previousWorldPages: number[] = [];
/** By file. */
const requests = new Map<string, Promise<void>>();
const failures = new Map<string, { times: number; at: number }>();
/** Set once small pages are too coarse. */
let isNear = false;

/** Loads the sprites at once if the page opens with the city, else when the browser is idle. */
export function install() {
  watchForInteraction();
  if ((tabOf(location.hash) ?? 'zezo') === 'zezo') {
    sprLoad();
    return;
  }
  const whenIdle = window.requestIdleCallback ?? ((load: () => void) => load());
  const soon = () => setTimeout(() => whenIdle(() => sprLoad(), { timeout: 4000 }), 1500);
  if (document.readyState === 'complete') soon();
  else window.addEventListener('load', soon, { once: true });
}

/** Call this when the city opens: its first drawing waits for the sprites from now on. */
export async function sprLoad() {
  requestedAt = loadedAt = performance.now();
  await readPictures();
}

/** Loads the atlas and its first pages, once. After a failure, the next call tries again. */
export async function readPictures() {
  if (isRequested) return;
  isRequested = true;
  const atlas = await readAtlas('atlas');
  if (!atlas) {
    isRequested = false;
    return;
  }
  loadedAt = performance.now();
  SPR.R = atlas.R || 3;
  SPR.pages = atlas.pages;
  envUpdate();
  const look = CUR.night > 0.5 ? 'n' : 'd';
  outdoors = new Set(
    Object.entries(atlas.sprites).flatMap(([code, { p }]) => (ON_DEMAND.test(code) ? [] : [p])),
  );
  const isFirst = ({ b, w, l }: Page, page: number) => outdoors.has(page) && !b && !w && !l;
  const arrivals = atlas.pages.map(async (record, page) => {
    if (!isFirst(record, page)) return;
    await loadNeededPage(page, look);
    loadedAt = performance.now();
  });
  await Promise.all(arrivals);
  SPR.m = new Map(Object.entries(atlas.sprites));
  const straight = SPR.m.get('rd_EW');
  if (straight && !SPR.m.has('road')) SPR.m.set('road', straight);
  for (const [code, { ay }] of SPR.m) IH.set(code, Math.max(0, ay / SPR.R - 22));
  SPR.ok = true;
  // Some copies show shapes.
  clearCopies();
  groundChanged();
  buildingsChanged();
  if (/^(build|cars|style|hall)$/.test(ZEZO.tabv ?? '')) zezoPanel();
  sprMore();
  // Decoding full pages would delay the first view on slow phones.
  setTimeout(() => fullPagesNeeded.then(replaceSmallPages), FIRST_VIEW_MS);
}

/** Loads a page in the size that is needed. Small ones take a quarter of the time. */
function loadNeededPage(page: number, look: Sheet) {
  const small = isNear ? undefined : smallOf(page, look);
  return loadPage(page, look, small ?? fileOf(page, look));
}

/** Replaces all small pages at once, as each replacement repaints the city. */
function replaceSmallPages() {
  isNear = true;
  const small = (['d', 'n'] as const).flatMap((look) =>
    picturesOf(look).flatMap((picture, page) => {
      const file = fileOf(page, look);
      return isSmall(picture) && !requests.has(file) ? [{ page, look, file }] : [];
    }),
  );
  const arrival = fetchInTurn(small.map(({ file }) => file)).then((whole) => {
    for (const [index, { page, look, file }] of small.entries()) {
      if (whole[index]) picturesOf(look)[page] = whole[index];
      // `sprMore` will request it again.
      else requests.delete(file);
    }
    for (const { page, look } of small) pictureArrived(page, look);
  });
  for (const { file } of small) requests.set(file, arrival);
}

/** One by one: on slow networks, parallel downloads would block all other requests. */
async function fetchInTurn(files: string[]) {
  const pictures: (Picture | undefined)[] = [];
  for (const file of files) pictures.push(await fetchPicture(file, 'low').catch(() => undefined));
  return pictures;
}

/** Whether the first drawing should wait for the sprites. */
export function areSpritesNear() {
  return (
    isRequested && !SPR.ok && performance.now() < Math.min(loadedAt + MAX_GAP_MS, requestedAt + MAX_WAIT_MS)
  );
}

/** Loads an atlas: "atlas" for the city, "people-hd" for close-ups in rooms, "park" for rides. */
export async function readAtlas(name: 'atlas' | 'people-hd' | 'park'): Promise<Atlas | undefined> {
  try {
    const answer = await fetchWithTimeout(`${FOLDER}${name}.json`);
    return answer.ok ? await answer.json() : undefined;
  } catch {
    return undefined;
  }
}

/** Adds another atlas, with a prefix for its codes. Its pages are loaded on demand. */
export function addAtlas({ pages, sprites }: Atlas, start: string) {
  const first = SPR.pages.length;
  SPR.pages.push(...pages.map((page) => ({ ...page, w: [], isAdded: true as const })));
  for (const [code, sprite] of Object.entries(sprites))
    SPR.m.set(start + code, { ...sprite, p: first + sprite.p });
}

/** Loads a full page. Resolves when it has loaded or failed. */
export function sprPage(page: number, look: Sheet) {
  return loadPage(page, look, fileOf(page, look));
}

function loadPage(page: number, look: Sheet, file: string): Promise<void> {
  const running = requests.get(file);
  if (running) return running;
  if (isPaused(file)) return Promise.resolve();
  const record = SPR.pages[page];
  if (!record) return Promise.resolve();
  const request = look === 'n' && record.nm ? computeNightPage(page) : fetchPage(page, look, file);
  requests.set(file, request);
  return request;
}

/** Pauses requests for files that have failed repeatedly. */
function isPaused(file: string) {
  const { times = 0, at = 0 } = failures.get(file) ?? {};
  return times >= MAX_ATTEMPTS && Date.now() - at < RETRY_DELAY_MS;
}

/** The number of pages being loaded. */
export let pagesLoading = 0;

async function fetchPage(page: number, look: Sheet, file: string) {
  const { isAdded, l } = SPR.pages[page] ?? {};
  let isFirst = false;
  pagesLoading++;
  try {
    // After the first view, the player's own requests take priority.
    const picture = await fetchPicture(file, SPR.ok ? 'low' : 'auto');
    const pictures = picturesOf(look);
    isFirst = !SPR.D[page] && !SPR.N[page];
    if (file !== smallOf(page, look)) pictures[page] = picture;
    // The full page may have arrived first.
    else pictures[page] ??= markSmall(picture);
  } catch (failure) {
    failures.set(file, { times: (failures.get(file)?.times ?? 0) + 1, at: Date.now() });
    if (failure instanceof NewVersion) {
      offerNewVersion(failure);
      if (look === 'n') return computeNightPage(page);
    }
    requests.delete(file);
    return;
  } finally {
    pagesLoading--;
  }
  if (isAdded) addedPageArrived(page, look);
  else pictureArrived(page, look, Boolean(l && isFirst));
}

/** Pages that were missing when a cached picture was painted. */
const missed = new Set<number>();

/** Call this when a picture is drawn without its page. Cached pictures are repainted when the page arrives. */
export function missPage(page: number, surface: Surface) {
  if (SPR.pages[page]?.l && !isShown(surface)) missed.add(page);
}

let isOffered = false;

function offerNewVersion(failure: NewVersion) {
  if (isOffered) return;
  isOffered = true;
  const { text, action } = describeFailure(failure);
  toast(text, false, action);
}

function picturesOf(look: Sheet) {
  return { d: SPR.D, n: SPR.N, s: SPR.S }[look];
}

function fileOf(page: number, look: Sheet) {
  const { day = '', night = '', snow = '' } = SPR.pages[page] ?? {};
  return { d: day, n: night, s: snow }[look];
}

function smallOf(page: number, look: Sheet) {
  return look === 's' ? undefined : SPR.pages[page]?.small?.[look];
}

/** Whether a newer server has answered with another version of the file. */
function isOfOtherVersion(file: string, { headers }: Response) {
  const [, expected] = /\?v=([\da-f]{8})$/.exec(file) ?? [];
  const [, actual] = /^"([\da-f]{8})"$/.exec(headers.get('etag') ?? '') ?? [];
  return expected && actual && expected !== actual;
}

/** Loads a file of the atlas. Its name contains a hash of its content. */
export async function fetchPicture(file: string, priority: RequestPriority = 'auto') {
  const { korlPictures } = globalThis;
  const early = korlPictures?.get(file);
  korlPictures?.delete(file);
  const picture = early && (await early);
  if (picture) return picture;
  const answer = await fetchWithTimeout(FOLDER + file, { priority });
  if (!answer.ok) throw new Error(answer.statusText);
  // The sprites are at other positions in this version.
  if (isOfOtherVersion(file, answer)) throw new NewVersion(file);
  // An image element would be decoded when it is first drawn, which blocks the map.
  return createImageBitmap(await answer.blob());
}

/** Computes a night page from the day's. */
async function computeNightPage(page: number) {
  await sprPage(page, 'd');
  const day = SPR.D[page];
  if (!day) {
    requests.delete(fileOf(page, 'n'));
    return;
  }
  const picture = document.createElement('canvas');
  picture.width = day.width;
  picture.height = day.height;
  const surface = picture.getContext('2d') as CanvasRenderingContext2D;
  surface.drawImage(day, 0, 0);
  surface.globalCompositeOperation = 'multiply';
  surface.fillStyle = 'rgb(92,107,158)';
  surface.fillRect(0, 0, picture.width, picture.height);
  surface.globalCompositeOperation = 'destination-in';
  surface.drawImage(day, 0, 0);
  SPR.N[page] = picture;
  pictureArrived(page, 'n');
}

/** Loads missing pages, at most every two seconds. */
export function sprTick() {
  if (!SPR.ok || Date.now() - SPR.t < 2000) return;
  SPR.t = Date.now();
  if (!isSnowNear()) forgetSnow();
  sprMore();
}

/** Starts to load buildings from behind. */
export function sprLoad2() {
  if (wantsBackViews) return;
  wantsBackViews = true;
  sprMore();
}

/** Preloads the pages of another world. */
export function preloadWorld(world: number) {
  nextWorld = world;
  if (world !== ZEZO.world) previousWorldPages = [...requested];
  sprMore();
}

/** Loads the page of a sprite that the current world doesn't load by itself. Can be called in every frame. */
export function requestPicture(code: string) {
  const page = SPR.m.get(code)?.p;
  if (page === undefined || requested.has(page)) return;
  requested.add(page);
  sprMore();
}

/** Frees pages that are no longer needed: those of other worlds, buildings from behind, and night pictures by day. */
export function freeUnusedPages() {
  // If they are still needed, they are requested again.
  for (const page of previousWorldPages) requested.delete(page);
  previousWorldPages = [];
  wantsBackViews = false;
  for (const [page, record] of SPR.pages.entries()) {
    const needed = looksOf(page, record);
    for (const look of ['d', 'n', 's'] as const) {
      const isOurs = record.w || record.b || (look !== 'd' && outdoors.has(page));
      if (isOurs && !needed.includes(look)) forgetPage(page, look);
    }
  }
}

function forgetPage(page: number, look: Sheet) {
  delete picturesOf(look)[page];
  requests.delete(fileOf(page, look));
  requests.delete(smallOf(page, look) ?? '');
}

function forgetSnow() {
  if (!SPR.S.length) return;
  forgetSnowCuts();
  for (const page of SPR.S.keys()) forgetPage(page, 's');
  SPR.S = [];
}

function sprMore() {
  for (const [page, record] of SPR.pages.entries())
    for (const look of looksOf(page, record)) loadNeededPage(page, look);
}

/** Vude Dadu always has snow. */
function isSnowNear() {
  return CUR.w === 'snow' || [ZEZO.world, nextWorld].includes(5);
}

/** The pictures of a page that are needed at this time of day and in this weather. */
function looksOf(page: number, { b, w, nt, nm, snow }: Page): Sheet[] {
  // At night, only icons need day pictures, and request them.
  const isDayNear = nm || w || CUR.night < 1 || (CUR.h > 4.5 && CUR.h < 13);
  const isNightNear = CUR.night > 0 || (CUR.h >= 18.2 && CUR.h < 21.6) || [ZEZO.world, nextWorld].includes(6);
  const isHere = w ? w.includes(ZEZO.world) || w.includes(nextWorld) : outdoors.has(page);
  if ((b && !wantsBackViews) || !(isHere || requested.has(page))) return [];
  if (nt) return ['n'];
  return [
    ...(isDayNear ? (['d'] as const) : []),
    ...(isNightNear ? (['n'] as const) : []),
    ...(snow && isSnowNear() ? (['s'] as const) : []),
  ];
}
