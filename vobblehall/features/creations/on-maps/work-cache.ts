import { HOUR } from '../../../../records/time.ts';

/**
 * Caches designs and pictures of works on the device. Works on chain never change. Without storage, nothing is cached.
 */
const STORE = 'kept';
/** Increase it when models are drawn differently, which clears the cache on all devices. */
const VERSION = 3;
/** Enough for a few entries of each work on a large map. The least recently used entries are evicted. */
const MAX_ENTRIES = 4000;

interface Entry {
  value: unknown;
  used: number;
}

let opening: Promise<IDBDatabase | undefined> | undefined;

export async function readCached<T>(key: string): Promise<T | undefined> {
  const store = await storeFor('readonly');
  const entry = store && (await answerOf<Entry | undefined>(store.get(key)).catch(() => undefined));
  if (entry && Date.now() - entry.used > HOUR) void cacheEntry(key, entry.value);
  return entry?.value as T | undefined;
}

export async function cacheEntry(key: string, value: unknown) {
  const store = await storeFor('readwrite');
  if (store) await answerOf(store.put({ value, used: Date.now() } satisfies Entry, key)).catch(() => {});
}

async function storeFor(mode: IDBTransactionMode) {
  opening ??= open().catch(() => undefined);
  const database = await opening;
  try {
    return database?.transaction(STORE, mode).objectStore(STORE);
  } catch {
    return undefined;
  }
}

async function open() {
  const request = indexedDB.open('korl-works', VERSION);
  request.onupgradeneeded = () => {
    const { result } = request;
    if (result.objectStoreNames.contains(STORE)) result.deleteObjectStore(STORE);
    result.createObjectStore(STORE).createIndex('used', 'used');
  };
  // A tab with an older version blocks the upgrade, maybe for days.
  const database = await Promise.race([
    answerOf(request),
    new Promise<never>((_, refuse) => {
      request.onblocked = refuse;
    }),
  ]);
  database.onversionchange = () => database.close();
  await evictOldest(database.transaction(STORE, 'readwrite').objectStore(STORE));
  return database;
}

async function evictOldest(store: IDBObjectStore) {
  const tooMany = (await answerOf(store.count())) - MAX_ENTRIES;
  if (tooMany <= 0) return;
  for (const key of await answerOf(store.index('used').getAllKeys(null, tooMany))) store.delete(key);
}

function answerOf<T>(request: IDBRequest<T>) {
  return new Promise<T>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });
}
