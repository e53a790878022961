import { toast } from '../../core/message.ts';
import { tabOf } from '../../core/page/tabs.ts';
import { OtherVersion, whyMissing } from '../../core/parts.ts';
import { slot } from '../../core/slot.ts';
import { fetchWithTimeout } from '../../shared/fetch-with-timeout.ts';
import { CUR, envUpdate } from '../light/light.ts';
import { IH } from '../shapes/bulk.ts';
import type { Surface } from '../shapes/paint.ts';
import { standingChanged, zezoPanel } from '../showing.ts';
import { ZEZO } from '../state.ts';
import { forgetCopies, forgetCopiesOf, isShown } from './fitted-pictures.ts';
import { groundChanged } from './ground-key.ts';
import { closerLook, expectCloserLook, isSmall, keepSmall } from './small-pages.ts';
import { forgetSnowCuts } from './snow-cover.ts';

/** Where a picture lies on its page, and which of its points stands on the ground, in pixels of the page. */
export interface Sprite {
  x: number;
  y: number;
  w: number;
  h: number;
  ax: number;
  ay: number;
  /** The page. */
  p: number;
  /** 1: it also has a small picture for tiles. */
  i?: 1;
}

interface Page {
  day: string;
  night: string;
  /** 1: buildings seen from behind, loaded once the first of them is looked for. */
  b: 0 | 1;
  /** The only worlds that the page is loaded for by itself. */
  w?: number[];
  /** 1: the first view doesn't wait for it. */
  l?: 1;
  /** 1: the night picture is made from the day's. */
  nm?: 1;
  /** 1: by day nobody sees it but in icons. */
  nt?: 1;
  /** 1: pictures of the storage catalogue. */
  vx?: 1;
  /** Of a book that was added later: only those who asked for its pictures draw them. */
  isAdded?: true;
  /** Tells where the clothes of the people on it are. */
  c?: string;
  /** What lies on its pictures when it has snowed. */
  snow?: string;
  /** The same at half its size, for a view from afar. */
  small?: Record<Look, string>;
}

export interface Atlas {
  R?: number;
  pages: Page[];
  sprites: Record<string, Sprite>;
}

type Picture = ImageBitmap | HTMLCanvasElement;

/** By day or by night. */
export type Look = 'd' | 'n';
/** What there is of a page: its looks, and the snow on it. */
type Sheet = Look | 's';

const FOLDER = '/vobblehall/zezo/';
const ATTEMPTS = 3;
/** In milliseconds, after which a page that failed so often is asked for again. */
const REST = 30_000;
/**
 * How long the first drawing of the city waits for its next pictures, and for all of them, in milliseconds. Painting it in
 * shapes holds up a slow phone for seconds, even if the pictures have come meanwhile.
 */
const PATIENCE = 2500;
const MOST_PATIENCE = 6000;
/** How long the first view has the device to itself. */
const FIRST_VIEW = 300;

/** The pictures of everything that stands and moves on the maps. */
export const SPR = {
  /** The front pages have arrived, or failed. */
  ok: false,
  /** By code. */
  m: new Map<string, Sprite>(),
  pages: [] as Page[],
  /** Pixels of a page for each world pixel. */
  R: 3,
  /** The pages' pictures by day and by night. */
  D: [] as (Picture | undefined)[],
  N: [] as (Picture | undefined)[],
  /** The snow on them, at half their size. */
  S: [] as (Picture | undefined)[],
  /** When the pages were last looked through for missing ones; 0 asks for it at the next frame. */
  t: 0,
  /** Set while a building seen from behind is drawn. */
  back: false,
};

/**
 * A page's picture has arrived: what was drawn without it is drawn again. Of the ground, that is the streets. Of a page that the
 * first view didn't wait for, `isLate` tells that it is the first one: little of what is kept has missed it.
 */
export const pictureArrived = slot((page: number, look: Sheet, isLate = false) => {
  if (!SPR.ok || (isLate && !missed.has(page))) return;
  forgetCopies();
  standingChanged();
  if (look === 'd' && page === SPR.m.get('rd_EW')?.p) groundChanged();
});

/** The same for a page of a book that was added later. */
export const addedPageArrived = slot((page: number, _look: Sheet) => {
  for (const sprite of SPR.m.values()) if (sprite.p === page) forgetCopiesOf(sprite);
});

/** Whoever shows furniture, or players in their clothes, asks for their pages. */
const ASKED_FOR = /^(f[uk]_|hat_|look_)/;

let isAskedFor = false;
let askedAt = 0;
/** When the list came, or the last of the first pages. */
let cameAt = 0;
let wantsBackViews = false;
/** Where the player is flying to. */
let ahead = 0;
/** The pages with something that stands or moves on a map. */
let outdoors = new Set<number>();
/** The pages that somebody draws from though the shown world doesn't need them. */
const wanted = new Set<number>();
/** Which of them were wanted when the player took off for another world. */
let leaving: number[] = [];
/** By file. */
const requests = new Map<string, Promise<void>>();
const failures = new Map<string, { times: number; at: number }>();
/** Small pages no longer do. */
let isNear = false;

/**
 * Begins to load at once where the page opens with the city, and else while the player still looks around, so that the city
 * is there when it is opened.
 */
export function install() {
  expectCloserLook();
  if ((tabOf(location.hash) ?? 'zezo') === 'zezo') {
    sprLoad();
    return;
  }
  const whenIdle = window.requestIdleCallback ?? ((load: () => void) => load());
  const soon = () => setTimeout(() => whenIdle(() => sprLoad(), { timeout: 4000 }), 1500);
  if (document.readyState === 'complete') soon();
  else window.addEventListener('load', soon, { once: true });
}

/** The city is opened: its first drawing waits for the pictures from now on, even if they were asked for before. */
export async function sprLoad() {
  askedAt = cameAt = performance.now();
  await readPictures();
}

/** Loads the list of pictures and the pages of the first look, once; after a failure the next call tries again. */
export async function readPictures() {
  if (isAskedFor) return;
  isAskedFor = true;
  const atlas = await readAtlas('atlas');
  if (!atlas) {
    isAskedFor = false;
    return;
  }
  cameAt = performance.now();
  SPR.R = atlas.R || 3;
  SPR.pages = atlas.pages;
  envUpdate();
  const look = CUR.night > 0.5 ? 'n' : 'd';
  outdoors = new Set(
    Object.entries(atlas.sprites).flatMap(([code, { p }]) => (ASKED_FOR.test(code) ? [] : [p])),
  );
  const isFirst = ({ b, w, l }: Page, page: number) => outdoors.has(page) && !b && !w && !l;
  const arrivals = atlas.pages.map(async (record, page) => {
    if (!isFirst(record, page)) return;
    await bringPage(page, look);
    cameAt = performance.now();
  });
  await Promise.all(arrivals);
  SPR.m = new Map(Object.entries(atlas.sprites));
  const straight = SPR.m.get('rd_EW');
  if (straight && !SPR.m.has('road')) SPR.m.set('road', straight);
  for (const [code, { ay }] of SPR.m) IH.set(code, Math.max(0, ay / SPR.R - 22));
  SPR.ok = true;
  // Some were made from the shapes that stood in.
  forgetCopies();
  groundChanged();
  standingChanged();
  if (/^(build|cars|style|hall)$/.test(ZEZO.tabv ?? '')) zezoPanel();
  sprMore();
  // On a slow phone, whole pages would hold up the first view, which is being painted.
  setTimeout(() => closerLook.then(sharpen), FIRST_VIEW);
}

/** Loads a page for what is seen: from afar, a small one is as sharp, and comes in a quarter of the time. */
function bringPage(page: number, look: Sheet) {
  const small = isNear ? undefined : smallOf(page, look);
  return loadPage(page, look, small ?? fileOf(page, look));
}

/** Puts whole pages in the place of the small ones, all at once, as the city is painted anew for them. */
function sharpen() {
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
      // It is asked for again with whatever else is missing.
      else requests.delete(file);
    }
    for (const { page, look } of small) pictureArrived(page, look);
  });
  for (const { file } of small) requests.set(file, arrival);
}

/**
 * One after the other, as none is seen before all have come. Together they would take every connection to the server for as
 * long as a slow network needs for megabytes, and whatever the player opens meanwhile would wait for one.
 */
async function fetchInTurn(files: string[]) {
  const pictures: (Picture | undefined)[] = [];
  for (const file of files) pictures.push(await fetchPicture(file, 'low').catch(() => undefined));
  return pictures;
}

/** The pictures will be here in a moment: painting the city in shapes before them would only delay them. */
export function areSpritesNear() {
  return isAskedFor && !SPR.ok && performance.now() < Math.min(cameAt + PATIENCE, askedAt + MOST_PATIENCE);
}

/** Where the pictures lie: "atlas" tells of the city's, "people-hd" of those that rooms show from near, "park" of rides. */
export async function readAtlas(book: 'atlas' | 'people-hd' | 'park'): Promise<Atlas | undefined> {
  try {
    const answer = await fetchWithTimeout(`${FOLDER}${book}.json`);
    return answer.ok ? await answer.json() : undefined;
  } catch {
    return undefined;
  }
}

/** Adds another book's pictures under codes that begin with `start`. Their pages load for whoever asks for them. */
export function addBook({ pages, sprites }: Atlas, start: string) {
  const first = SPR.pages.length;
  SPR.pages.push(...pages.map((page) => ({ ...page, w: [], isAdded: true as const })));
  for (const [code, sprite] of Object.entries(sprites))
    SPR.m.set(start + code, { ...sprite, p: first + sprite.p });
}

/** Loads a whole page in one look; settles when its picture is there or has failed. */
export function sprPage(page: number, look: Sheet) {
  return loadPage(page, look, fileOf(page, look));
}

function loadPage(page: number, look: Sheet, file: string): Promise<void> {
  const known = requests.get(file);
  if (known) return known;
  if (isGivenUp(file)) return Promise.resolve();
  const record = SPR.pages[page];
  if (!record) return Promise.resolve();
  const request = look === 'n' && record.nm ? darken(page) : fetchPage(page, look, file);
  requests.set(file, request);
  return request;
}

/** What didn't come a few times, such as in a tunnel, rests for a while. */
function isGivenUp(file: string) {
  const { times = 0, at = 0 } = failures.get(file) ?? {};
  return times >= ATTEMPTS && Date.now() - at < REST;
}

/** How many pages are on their way. */
export let pagesAwaited = 0;

async function fetchPage(page: number, look: Sheet, file: string) {
  const { isAdded, l } = SPR.pages[page] ?? {};
  let isFirst = false;
  pagesAwaited++;
  try {
    // Once the map is seen, whatever the player asks for goes first on a slow network.
    const picture = await fetchPicture(file, SPR.ok ? 'low' : 'auto');
    const pictures = picturesOf(look);
    isFirst = !SPR.D[page] && !SPR.N[page];
    if (file !== smallOf(page, look)) pictures[page] = picture;
    // The whole page may have been faster.
    else pictures[page] ??= keepSmall(picture);
  } catch (failure) {
    failures.set(file, { times: (failures.get(file)?.times ?? 0) + 1, at: Date.now() });
    if (failure instanceof OtherVersion) {
      offerNewVersion(failure);
      if (look === 'n') return darken(page);
    }
    requests.delete(file);
    return;
  } finally {
    pagesAwaited--;
  }
  if (isAdded) addedPageArrived(page, look);
  else pictureArrived(page, look, Boolean(l && isFirst));
}

/** Pages that were missing when something was painted that is kept. */
const missed = new Set<number>();

/** A picture of the page is missing on a surface. If that is kept, it is painted anew once the page is there. */
export function missPage(page: number, surface: Surface) {
  if (SPR.pages[page]?.l && !isShown(surface)) missed.add(page);
}

let isOffered = false;

function offerNewVersion(failure: OtherVersion) {
  if (isOffered) return;
  isOffered = true;
  const { text, way } = whyMissing(failure);
  toast(text, false, way);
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

/** Whether a server that has other pictures by now has answered with what it has under that name. */
function isOfOtherVersion(file: string, { headers }: Response) {
  const [, wanted] = /\?v=([\da-f]{8})$/.exec(file) ?? [];
  const [, given] = /^"([\da-f]{8})"$/.exec(headers.get('etag') ?? '') ?? [];
  return wanted && given && wanted !== given;
}

/** One of the atlas's files, as a book names it: with the mark of its content. */
export async function fetchPicture(file: string, priority: RequestPriority = 'auto') {
  const { korlPictures } = globalThis;
  const early = korlPictures?.get(file);
  korlPictures?.delete(file);
  const picture = early && (await early);
  if (picture) return picture;
  const answer = await fetchWithTimeout(FOLDER + file, { priority });
  if (!answer.ok) throw new Error(answer.statusText);
  // Its pictures lie at other places of the page.
  if (isOfOtherVersion(file, answer)) throw new OtherVersion(file);
  // An image element would be decoded at its first drawing, and halt the map for as long.
  return createImageBitmap(await answer.blob());
}

/** Makes a night picture out of the day's. */
async function darken(page: number) {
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

/** Loads whatever the shown world needs in the present light, at most every two seconds. */
export function sprTick() {
  if (!SPR.ok || Date.now() - SPR.t < 2000) return;
  SPR.t = Date.now();
  if (!isSnowNear()) forgetSnow();
  sprMore();
}

/** Lets the pages with buildings seen from behind load. */
export function sprLoad2() {
  if (wantsBackViews) return;
  wantsBackViews = true;
  sprMore();
}

/** Lets the pages of another world load before the player is there. */
export function loadWorldAhead(world: number) {
  ahead = world;
  if (world !== ZEZO.world) leaving = [...wanted];
  sprMore();
}

/** Lets the page of a picture load that no world, or another one, loads by itself; may be called at every drawing. */
export function askForPicture(code: string) {
  const page = SPR.m.get(code)?.p;
  if (page === undefined || wanted.has(page)) return;
  wanted.add(page);
  sprMore();
}

/** Frees what the player has left behind: pages of other worlds, buildings from behind, and by day all nights. */
export function forgetFarPages() {
  // Whoever still draws from them asks again.
  for (const page of leaving) wanted.delete(page);
  leaving = [];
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

/** When it has melted, it leaves the memory, too. */
function forgetSnow() {
  if (!SPR.S.length) return;
  forgetSnowCuts();
  for (const page of SPR.S.keys()) forgetPage(page, 's');
  SPR.S = [];
}

function sprMore() {
  for (const [page, record] of SPR.pages.entries())
    for (const look of looksOf(page, record)) bringPage(page, look);
}

/** Snow lies on the city, or always, as on Vude Dadu. */
function isSnowNear() {
  return CUR.w === 'snow' || [ZEZO.world, ahead].includes(5);
}

/** What somebody needs of a page in the present light and weather. */
function looksOf(page: number, { b, w, nt, nm, snow }: Page): Sheet[] {
  // In the depth of the night, only what is shown beside the map needs the day, and asks for it.
  const isDayNear = nm || w || CUR.night < 1 || (CUR.h > 4.5 && CUR.h < 13);
  const isNightNear = CUR.night > 0 || (CUR.h >= 18.2 && CUR.h < 21.6) || [ZEZO.world, ahead].includes(6);
  const isHere = w ? w.includes(ZEZO.world) || w.includes(ahead) : outdoors.has(page);
  if ((b && !wantsBackViews) || !(isHere || wanted.has(page))) return [];
  if (nt) return ['n'];
  return [
    ...(isDayNear ? (['d'] as const) : []),
    ...(isNightNear ? (['n'] as const) : []),
    ...(snow && isSnowNear() ? (['s'] as const) : []),
  ];
}
