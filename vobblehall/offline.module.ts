import { isOwnFile } from './phone/offline/own-files.ts';

/** Service worker that stores the game on the phone, so that it opens offline and shows the city as it was. */
interface Service extends EventTarget {
  skipWaiting(): void;
  clients: {
    claim(): Promise<void>;
    matchAll(): Promise<{ focus(): Promise<unknown> }[]>;
    openWindow(address: string): Promise<unknown>;
  };
}

interface Passing extends Event {
  request: Request;
  respondWith(answer: Promise<Response>): void;
  waitUntil(work: Promise<unknown>): void;
}

const service = globalThis as unknown as Service;

service.addEventListener('install', () => service.skipWaiting());
service.addEventListener('activate', (event) =>
  (event as Passing).waitUntil(Promise.all([forgetOtherVersions(), service.clients.claim()])),
);
service.addEventListener('fetch', (event) => {
  const { request } = event as Passing;
  if (request.method !== 'GET' || !isOwnFile(request.url)) return;
  // If the phone blocks its storage, only the network is used.
  (event as Passing).respondWith(answer(request).catch(() => fetch(request)));
});

service.addEventListener('notificationclick', (event) => (event as Passing).waitUntil(backToTheGame()));

async function backToTheGame() {
  const [page] = await service.clients.matchAll();
  return page ? page.focus() : service.clients.openWindow('/vobblehall/');
}

function isMarked(address: string) {
  return /[?&]v=|\/parts\//.test(address);
}

/** During an update, a server of the other version may answer with its own file of this name. */
function isOfOtherVersion(answer: Response) {
  return answer.headers.get('cache-control') === 'no-cache';
}

/** Earlier versions cached these responses, which kept phones on an old game. */
async function forgetOtherVersions() {
  const cache = await caches.open('korl-zezo');
  for (const request of await cache.keys()) {
    const answer = isMarked(request.url) && (await cache.match(request));
    if (answer && isOfOtherVersion(answer)) await cache.delete(request);
  }
}

const GAME = `${location.origin}/vobblehall/`;
/** Files that may refer to others. */
const TEXT = /\.(?:js|css|json)(?:\?|$)|\/(?:\?before)?$/;
/** References in those files: `bank-3F2A9C1B.js`, or `all.css?v=3f2a9c1b`. */
const NAMES = /[\w.-]+(?:-[A-Z\d]{8}\.\w+|\.\w+\?v=\w+)/g;
const NEEDED = /(?:src|href)="([^"]+\.(?:js|css)(?:\?v=[^"]+)?)"/g;

/** The cache key of the page of the last complete version. */
function previousKey(page: string) {
  return `${page}?before`;
}

async function textOf(cache: Cache, file: string) {
  return (await (await cache.match(file))?.text()) ?? '';
}

/** The scripts and styles that a cached page needs to start. Nearly all of the game is in one of them. */
async function neededBy(cache: Cache, page: string) {
  const named = [...(await textOf(cache, page)).matchAll(NEEDED)];
  return named.map(([, address = '']) => new URL(address, page).href).filter(isMarked);
}

async function isWhole(cache: Cache, page: string) {
  const found = await Promise.all((await neededBy(cache, page)).map((file) => cache.match(file)));
  return found.length > 0 && found.every(Boolean);
}

/** Deletes the files of older versions, to which no cached page refers, not even indirectly. */
async function deleteOlder(cache: Cache) {
  const files = (await cache.keys()).map(({ url }) => url);
  const unneeded = new Map(files.filter(isMarked).map((url) => [url.replace(/.*\//, ''), url]));
  const needed = files.filter((url) => !isMarked(url));
  for (const file of needed)
    for (const [name] of TEXT.test(file) ? (await textOf(cache, file)).matchAll(NAMES) : []) {
      const url = unneeded.get(name);
      if (url) needed.push(url);
      unneeded.delete(name);
    }
  await Promise.all([...unneeded.values()].map((url) => cache.delete(url)));
}

/** Keeps the old version until all files of the new one are cached, as the network may fail at any moment. */
async function storePage(cache: Cache, page: string, fresh: Response) {
  const old = (await isWhole(cache, page)) && (await cache.match(page));
  if (old) await cache.put(previousKey(page), old).catch(() => {});
  await cache.put(page, fresh);
  // The page needn't wait for this.
  if (old) void deleteOlder(cache).catch(() => {});
}

/** If the storage is full, deletes the previous version to make room for files that the page needs. */
async function store(cache: Cache, name: string, fresh: Response) {
  const copy = fresh.clone();
  try {
    await cache.put(name, fresh);
  } catch {
    if (!(await neededBy(cache, GAME)).includes(name)) return;
    await cache.delete(previousKey(GAME));
    await deleteOlder(cache);
    await cache.put(name, copy);
  }
}

/** Responses of a proxy while the server restarts. */
const GATEWAY_ERRORS = [502, 503, 504];

/** Files with a version in their address never change. All others are requested, and cached for offline use. */
async function answer(request: Request) {
  const { url } = request;
  const isForGood = isMarked(url);
  const cache = await caches.open('korl-zezo');
  // The page is the same for all parameters.
  const name = isForGood ? url : url.replace(/[?#].*/, '');
  const isPage = name.endsWith('/');
  const old = await cache.match(name);
  if (old && isForGood) return old;
  const fresh = await fetch(request).catch((error: Error) => error);
  if (fresh instanceof Error || GATEWAY_ERRORS.includes(fresh.status)) {
    const isOldBetter = isPage && !(await isWhole(cache, name)) && (await isWhole(cache, previousKey(name)));
    const usable = isOldBetter ? await cache.match(previousKey(name)) : old;
    if (usable) return usable;
    if (fresh instanceof Error) throw fresh;
  } else if (fresh.status === 200 && !(isForGood && isOfOtherVersion(fresh))) {
    await (isPage ? storePage : store)(cache, name, fresh.clone()).catch(() => {});
  }
  return fresh;
}
