/** Stores large views on the device, so that the server only sends changes after a reload. */

/** Characters. Smaller views are sent whole. */
const MIN_LENGTH = 20_000;
const MIN_INTERVAL_MS = 120_000;
const MARK_HEADER = 'x-mark';

const writtenAt = new Map<string, number>();

/** Browsers only offer this storage to pages loaded by HTTPS. */
function store() {
  return globalThis.caches?.open('korl-views');
}

export async function viewOnDevice(path: string) {
  try {
    const copy = await (await store())?.match(path);
    const textVersion = copy?.headers.get(MARK_HEADER);
    return copy && textVersion ? { text: copy.text(), textVersion } : undefined;
  } catch {
    // The server sends the whole view instead.
    return undefined;
  }
}

/** Writes every two minutes at most, as the server sends later changes anyway. */
export async function storeOnDevice(path: string, text: string, textVersion: string) {
  const isFresh = Date.now() - (writtenAt.get(path) ?? 0) < MIN_INTERVAL_MS;
  if (text.length < MIN_LENGTH || isFresh) return;
  writtenAt.set(path, Date.now());
  try {
    await (await store())?.put(path, new Response(text, { headers: { [MARK_HEADER]: textVersion } }));
  } catch {
    // The storage is full.
  }
}
