/** Large views as this device last had them: after a reload, the server only sends what is new. */

/** Smaller ones are sent whole. */
const LARGE = 20_000;
const OFTEN_ENOUGH = 120_000;
const MARK = 'x-mark';

const writtenAt = new Map<string, number>();

/** Browsers have such a store only for pages that came safely. */
function store() {
  return globalThis.caches?.open('korl-views');
}

export async function viewOnDevice(path: string) {
  try {
    const copy = await (await store())?.match(path);
    const own = copy?.headers.get(MARK);
    return copy && own ? { text: copy.text(), own } : undefined;
  } catch {
    // The server sends all of it.
    return undefined;
  }
}

/** Every two minutes at most: the server knows what has changed since. */
export async function keepOnDevice(path: string, text: string, own: string) {
  const isFresh = Date.now() - (writtenAt.get(path) ?? 0) < OFTEN_ENOUGH;
  if (text.length < LARGE || isFresh) return;
  writtenAt.set(path, Date.now());
  try {
    await (await store())?.put(path, new Response(text, { headers: { [MARK]: own } }));
  } catch {
    // The device has no room.
  }
}
