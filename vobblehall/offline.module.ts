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

const GAME = /\/vobblehall\/game\.js\?/;
const PART = /[\w-]+-[A-Z\d]{8}\.\w+/g;

async function filesIn(kept: Cache) {
  return (await kept.keys()).map(({ url }) => url);
}

/**
 * Forgets the versions that came before this one, or all of them. Parts bear their mark in their names, so those of another
 * version don't replace them, and what no script names goes. Those that came later stay: so may the scripts that name them.
 */
async function forgetOlder(kept: Cache, game?: string) {
  const files = await filesIn(kept);
  const older = files.slice(0, game ? files.indexOf(game) : files.length);
  const others = older.filter((url) => GAME.test(url));
  if (!others.length) return;
  const parts = new Map(
    files.filter((url) => url.includes('/parts/')).map((url) => [url.replace(/.*\//, ''), url]),
  );
  const scripts = files.filter(
    (url) => /\.js(\?|$)/.test(url) && !url.includes('/parts/') && !others.includes(url),
  );
  for (const script of scripts) {
    const text = (await (await kept.match(script))?.text()) ?? '';
    for (const [name] of text.matchAll(PART)) {
      const url = parts.get(name);
      if (url) scripts.push(url);
      parts.delete(name);
    }
  }
  const useless = [...others, ...parts.values()].filter((url) => older.includes(url));
  await Promise.all(useless.map((url) => kept.delete(url)));
}

const NEEDED = /(?:src|href)="([^"]+\.(?:js|css)\?v=[^"]+)"/g;

/** The page of the last version that had all its files. */
function before(page: string) {
  return `${page}?before`;
}

/** The scripts and styles without which a kept page doesn't start. */
async function neededBy(kept: Cache, page: string) {
  const markup = (await (await kept.match(page))?.text()) ?? '';
  return [...markup.matchAll(NEEDED)].map(([, address = '']) => new URL(address, page).href);
}

async function isWhole(kept: Cache, page: string) {
  const [files, needed] = [await filesIn(kept), await neededBy(kept, page)];
  return needed.length > 0 && needed.every((file) => files.includes(file));
}

/** Until all files of a new version have come, the phone keeps the one that it had: the network may go at any moment. */
async function keepPage(kept: Cache, page: string, fresh: Response) {
  const old = (await isWhole(kept, page)) && (await kept.match(page));
  if (old) await kept.put(before(page), old).catch(() => {});
  await kept.put(page, fresh);
}

/** The game of the version before, as long as this one still lacks a file. */
async function lastWhole(kept: Cache, game: string) {
  const page = new URL('.', game).href;
  if ((await isWhole(kept, page)) || !(await isWhole(kept, before(page)))) return;
  return (await neededBy(kept, before(page))).find((url) => GAME.test(url));
}

async function latestGame(kept: Cache) {
  return (await filesIn(kept)).findLast((url) => GAME.test(url));
}

/** Makes room for a file's new version, unless a kept page may still need the one before. */
async function forgetOthers(kept: Cache, file: string) {
  const files = await filesIn(kept);
  const needed = await Promise.all(
    files.filter((url) => url.endsWith('?before')).map((page) => neededBy(kept, page)),
  );
  const pathOf = (url: string) => url.replace(/\?.*/, '');
  const others = files.filter((url) => pathOf(url) === pathOf(file) && !needed.flat().includes(url));
  await Promise.all(others.map((url) => kept.delete(url)));
}

/** A full phone makes room for the new version, or plays on with what the network brings. */
async function keep(kept: Cache, name: string, fresh: Response) {
  const again = fresh.clone();
  try {
    await kept.put(name, fresh);
  } catch {
    if (!GAME.test(name)) return;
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
  if (GAME.test(name)) {
    // Until a new version is whole and opened again, the last one stays.
    const game = lastWhole(kept, name).then((last) => last ?? (old ? name : latestGame(kept)));
    game.then((found) => forgetOlder(kept, found)).catch(() => {});
    // The new one would be taken for the last.
    if (!old) await game;
  }
  if (old && isForGood) return old;
  const fresh = await fetch(request).catch((error: Error) => error);
  if (fresh instanceof Error || SILENCE.includes(fresh.status)) {
    const isOldBetter = isPage && !(await isWhole(kept, name)) && (await isWhole(kept, before(name)));
    const usable = isOldBetter ? await kept.match(before(name)) : old;
    if (usable) return usable;
    if (fresh instanceof Error) throw fresh;
  } else if (fresh.status === 200 && !(isForGood && isOfOtherVersion(fresh))) {
    if (isForGood && !GAME.test(name)) await forgetOthers(kept, name);
    await (isPage ? keepPage : keep)(kept, name, fresh.clone()).catch(() => {});
  }
  return fresh;
}
