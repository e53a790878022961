/** What this device keeps of works on chain, which never change: designs and pictures. Without a store it keeps nothing. */
const STORE = 'kept';
/** Raised whenever models come to look different: devices draw them anew. */
const VERSION = 2;
/** A few of each work on a large map. Beyond that it begins anew. */
const MOST = 4000;

let opening: Promise<IDBDatabase | undefined> | undefined;

export async function readKept<T>(key: string): Promise<T | undefined> {
  const store = await storeFor('readonly');
  return store && answerOf<T>(store.get(key)).catch(() => undefined);
}

export async function keep(key: string, value: unknown) {
  const store = await storeFor('readwrite');
  if (store) await answerOf(store.put(value, key)).catch(() => {});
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
    result.createObjectStore(STORE);
  };
  // A tab that has been open since the version before holds it, maybe for days.
  const database = await Promise.race([
    answerOf(request),
    new Promise<never>((_, refuse) => {
      request.onblocked = refuse;
    }),
  ]);
  database.onversionchange = () => database.close();
  const store = database.transaction(STORE, 'readwrite').objectStore(STORE);
  if ((await answerOf(store.count())) > MOST) store.clear();
  return database;
}

function answerOf<T>(request: IDBRequest<T>) {
  return new Promise<T>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });
}
