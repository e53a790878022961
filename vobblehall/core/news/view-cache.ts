import { storeOnDevice, viewOnDevice } from './device-cache.ts';
import { isCurrent, recordVersion, versionsOf } from './news.ts';

interface CachedView {
  view: string;
  /** As text, since callers may change the parsed answer. */
  text: Promise<string>;
  versions: string | undefined;
  at: number;
  /** Two requests, some time apart, had the same answer. */
  isSure?: boolean;
  /** The version of the text itself, if the view was read whole. */
  textVersion?: string | undefined;
  isStale?: boolean;
  /** `korlWrites` when the view was requested. */
  writes: number | undefined;
}

/** Removed and added rows, as they are written in the view. */
interface Changes {
  gone: string[];
  come: string[];
}

const MAX_VIEWS = 60;
const BETWEEN_ROWS = ', \n ';
/** Milliseconds until a part of a view is read once more, as the server misses changes that are undone quickly. */
const RECHECK_MS = 10_000;

const cache = new Map<string, CachedView>();

/** Reads a view through the cache. The server only sends the changes of large views that were read before. */
export function readView(path: string, ask: (options: RequestInit) => Promise<Response>) {
  const [view = ''] = path.split('?');
  const versions = versionsOf(view);
  const cached = cache.get(path);
  const writes = globalThis.korlWrites;
  if (cached && cached.writes !== writes) cached.isStale = true;
  if (cached && !cached.isStale && isSame(cached, versions)) return cached.text;
  const isWhole = path === `${view}?select=*`;
  const isRepeated = cached && !cached.isStale && cached.versions === versions;
  const fresh: CachedView = { view, versions, at: Number.POSITIVE_INFINITY, writes, text: read() };
  async function read() {
    const previous = cached ?? (isWhole ? await viewOnDevice(path) : undefined);
    const answer = await ask(requestOptions(previous, versions));
    const changes = answer.headers.get('x-mark');
    const textVersion = isWhole ? (changes ?? versionIn(answer)) : undefined;
    if (textVersion) {
      fresh.textVersion = textVersion;
      recordVersion(view, textVersion);
    }
    const text =
      changes === null || !previous
        ? await answer.text()
        : applyChanges(await previous.text, await answer.json());
    fresh.at = Date.now();
    if (textVersion) void storeOnDevice(path, text, textVersion);
    else if (isRepeated)
      cached.text.then(
        (first) => Object.assign(fresh, { isSure: first === text }),
        () => {},
      );
    return text;
  }
  cacheView(path, fresh);
  return fresh.text;
}

function isSame({ view, textVersion, versions, at, isSure }: CachedView, now: string | undefined) {
  if (textVersion) return isCurrent(view, textVersion);
  return now !== undefined && now === versions && (isSure || Date.now() - at < RECHECK_MS);
}

/** Bypasses all caches for views that the player has just changed. */
function requestOptions(cached: Partial<CachedView> | undefined, versions: string | undefined): RequestInit {
  const headers: Record<string, string> = cached?.textVersion ? { 'x-since': cached.textVersion } : {};
  if (cached?.isStale) return { headers, cache: 'reload' };
  return versions ? { headers, cache: 'no-cache' } : { headers };
}

function versionIn(answer: Response) {
  return answer.headers.get('etag')?.replace(/^W\/|"/g, '');
}

function applyChanges(text: string, { gone, come }: Changes) {
  const rows = new Set(text.slice(1, -1).split(BETWEEN_ROWS));
  for (const row of gone) rows.delete(row);
  return `[${[...rows, ...come].join(BETWEEN_ROWS)}]`;
}

function cacheView(path: string, entry: CachedView) {
  cache.delete(path);
  cache.set(path, entry);
  entry.text.catch(() => cache.get(path) === entry && cache.delete(path));
  const [oldest = ''] = cache.keys();
  if (cache.size > MAX_VIEWS) cache.delete(oldest);
}

/** Invalidates views that the player has changed. */
export function invalidateViews(names: readonly string[]) {
  for (const entry of cache.values()) if (names.includes(entry.view)) entry.isStale = true;
}
