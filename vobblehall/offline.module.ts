import { isOwnFile } from './phone/offline/own-files.ts';

/**
 * Keeps the game on the phone, so that it opens without a network and shows the city as it was. The browser runs this
 * beside the page. What players do, and what the city answers, never comes from here.
 */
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
  // Where the phone lets nothing be read or kept, the network is left.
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

/** While a new version is put up, a server of the other one may answer with what it has under that name. */
function isOfOtherVersion(answer: Response) {
  return answer.headers.get('cache-control') === 'no-cache';
}

/** Such answers were once kept as well, and held phones back on the old version. */
async function forgetOtherVersions() {
  const kept = await caches.open('korl-zezo');
  for (const request of await kept.keys()) {
    const answer = isMarked(request.url) && (await kept.match(request));
    if (answer && isOfOtherVersion(answer)) await kept.delete(request);
  }
}

const GAME = `${location.origin}/vobblehall/`;
/** What may name other files. */
const TEXT = /\.(?:js|css|json)(?:\?|$)|\/(?:\?before)?$/;
/** As they are named there: `bank-3F2A9C1B.js`, or `all.css?v=3f2a9c1b`. */
const NAMES = /[\w.-]+(?:-[A-Z\d]{8}\.\w+|\.\w+\?v=\w+)/g;
const NEEDED = /(?:src|href)="([^"]+\.(?:js|css)(?:\?v=[^"]+)?)"/g;

/** The page of the last version that had all its files. */
function before(page: string) {
  return `${page}?before`;
}

async function textOf(kept: Cache, file: string) {
  return (await (await kept.match(file))?.text()) ?? '';
}

/** The scripts and styles without which a kept page doesn't start. Nearly all of the game is in a part. */
async function neededBy(kept: Cache, page: string) {
  const named = [...(await textOf(kept, page)).matchAll(NEEDED)];
  return named.map(([, address = '']) => new URL(address, page).href).filter(isMarked);
}

async function isWhole(kept: Cache, page: string) {
  const found = await Promise.all((await neededBy(kept, page)).map((file) => kept.match(file)));
  return found.length > 0 && found.every(Boolean);
}

/** Forgets the files of older versions: neither a kept page names them, nor anything that it names. */
async function forgetOlder(kept: Cache) {
  const files = (await kept.keys()).map(({ url }) => url);
  const unneeded = new Map(files.filter(isMarked).map((url) => [url.replace(/.*\//, ''), url]));
  const needed = files.filter((url) => !isMarked(url));
  for (const file of needed)
    for (const [name] of TEXT.test(file) ? (await textOf(kept, file)).matchAll(NAMES) : []) {
      const url = unneeded.get(name);
      if (url) needed.push(url);
      unneeded.delete(name);
    }
  await Promise.all([...unneeded.values()].map((url) => kept.delete(url)));
}

/** Until all files of a new version have come, the phone keeps the one that it had: the network may go at any moment. */
async function keepPage(kept: Cache, page: string, fresh: Response) {
  const old = (await isWhole(kept, page)) && (await kept.match(page));
  if (old) await kept.put(before(page), old).catch(() => {});
  await kept.put(page, fresh);
  // The page needn't wait until all those files have been read.
  if (old) void forgetOlder(kept).catch(() => {});
}

/** A full phone gives up the last version for the new one, or plays on with what the network brings. */
async function keep(kept: Cache, name: string, fresh: Response) {
  const again = fresh.clone();
  try {
    await kept.put(name, fresh);
  } catch {
    if (!(await neededBy(kept, GAME)).includes(name)) return;
    await kept.delete(before(GAME));
    await forgetOlder(kept);
    await kept.put(name, again);
  }
}

/** What a proxy says in place of a server that is starting anew. */
const SILENCE = [502, 503, 504];

/** A file marked with its content never changes. Everything else is asked for, and kept in case nobody answers. */
async function answer(request: Request) {
  const { url } = request;
  const isForGood = isMarked(url);
  const kept = await caches.open('korl-zezo');
  // The page is one and the same whatever its address adds.
  const name = isForGood ? url : url.replace(/[?#].*/, '');
  const isPage = name.endsWith('/');
  const old = await kept.match(name);
  if (old && isForGood) return old;
  const fresh = await fetch(request).catch((error: Error) => error);
  if (fresh instanceof Error || SILENCE.includes(fresh.status)) {
    const isOldBetter = isPage && !(await isWhole(kept, name)) && (await isWhole(kept, before(name)));
    const usable = isOldBetter ? await kept.match(before(name)) : old;
    if (usable) return usable;
    if (fresh instanceof Error) throw fresh;
  } else if (fresh.status === 200 && !(isForGood && isOfOtherVersion(fresh))) {
    await (isPage ? keepPage : keep)(kept, name, fresh.clone()).catch(() => {});
  }
  return fresh;
}
