import { storeOnDevice, viewOnDevice } from './device-cache.ts';
import { isCurrent, marksOf, noteMark } from './news.ts';

interface CachedView {
  view: string;
  /** As text, since callers may change the parsed answer. */
  text: Promise<string>;
  marks: string | undefined;
  at: number;
  /** Two requests, some time apart, had the same answer. */
  isSure?: boolean;
  /** The mark of the text itself, if the view was read whole. */
  own?: string | undefined;
  isOutdated?: boolean;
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

const kept = new Map<string, CachedView>();

/** Reads a view through the cache. The server only sends the changes of large views that were read before. */
export function readView(path: string, ask: (options: RequestInit) => Promise<Response>) {
  const [view = ''] = path.split('?');
  const marks = marksOf(view);
  const known = kept.get(path);
  const writes = globalThis.korlWrites;
  if (known && known.writes !== writes) known.isOutdated = true;
  if (known && !known.isOutdated && isSame(known, marks)) return known.text;
  const isWhole = path === `${view}?select=*`;
  const isRepeated = known && !known.isOutdated && known.marks === marks;
  const asked: CachedView = { view, marks, at: Number.POSITIVE_INFINITY, writes, text: read() };
  async function read() {
    const before = known ?? (isWhole ? await viewOnDevice(path) : undefined);
    const answer = await ask(requestOptions(before, marks));
    const changes = answer.headers.get('x-mark');
    const own = isWhole ? (changes ?? markIn(answer)) : undefined;
    if (own) {
      asked.own = own;
      noteMark(view, own);
    }
    const text =
      changes === null || !before ? await answer.text() : changed(await before.text, await answer.json());
    asked.at = Date.now();
    if (own) void storeOnDevice(path, text, own);
    else if (isRepeated)
      known.text.then(
        (first) => Object.assign(asked, { isSure: first === text }),
        () => {},
      );
    return text;
  }
  keep(path, asked);
  return asked.text;
}

function isSame({ view, own, marks, at, isSure }: CachedView, now: string | undefined) {
  if (own) return isCurrent(view, own);
  return now !== undefined && now === marks && (isSure || Date.now() - at < RECHECK_MS);
}

/** Bypasses all caches for views that the player has just changed. */
function requestOptions(known: Partial<CachedView> | undefined, marks: string | undefined): RequestInit {
  const headers: Record<string, string> = known?.own ? { 'x-since': known.own } : {};
  if (known?.isOutdated) return { headers, cache: 'reload' };
  return marks ? { headers, cache: 'no-cache' } : { headers };
}

function markIn(answer: Response) {
  return answer.headers.get('etag')?.replace(/^W\/|"/g, '');
}

function changed(text: string, { gone, come }: Changes) {
  const left = new Set(text.slice(1, -1).split(BETWEEN_ROWS));
  for (const row of gone) left.delete(row);
  return `[${[...left, ...come].join(BETWEEN_ROWS)}]`;
}

function keep(path: string, asked: CachedView) {
  kept.delete(path);
  kept.set(path, asked);
  asked.text.catch(() => kept.get(path) === asked && kept.delete(path));
  const [oldest = ''] = kept.keys();
  if (kept.size > MAX_VIEWS) kept.delete(oldest);
}

/** Invalidates views that the player has changed. */
export function invalidateViews(names: readonly string[]) {
  for (const each of kept.values()) if (names.includes(each.view)) each.isOutdated = true;
}
