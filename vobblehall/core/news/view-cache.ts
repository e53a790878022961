import { keepOnDevice, viewOnDevice } from './device-cache.ts';
import { marksOf, noteMark, stillShows } from './news.ts';

interface Kept {
  view: string;
  /** As text, since whoever gets an answer may change it. */
  text: Promise<string>;
  /** What the view's marks were then. */
  marks: string | undefined;
  /** When it came. */
  at: number;
  /** The same was answered twice, with a while between. */
  isSure?: boolean;
  /** The mark of the text itself, of a view that was read whole. */
  own?: string | undefined;
  /** The player has changed something there since. */
  isOutdated?: boolean;
  /** So many writes of the page hadn't told what they change. */
  writes: number | undefined;
}

/** What has changed in a view since an earlier answer: rows as they are written in it. */
interface Changes {
  gone: string[];
  come: string[];
}

const MOST = 60;
const BETWEEN_ROWS = ', \n ';
/** In milliseconds. What changes and is back before the server looks, it tells nobody: a part is asked once more after that. */
const WHILE = 10_000;

const kept = new Map<string, Kept>();

/**
 * Asks a view, or tells what it last answered while the server says that nothing has changed there. Of a large one that
 * was read whole, the server then sends only what is new.
 */
export function askView(path: string, ask: (options: RequestInit) => Promise<Response>) {
  const [view = ''] = path.split('?');
  const marks = marksOf(view);
  const known = kept.get(path);
  const writes = globalThis.korlWrites;
  if (known && known.writes !== writes) known.isOutdated = true;
  if (known && !known.isOutdated && isSame(known, marks)) return known.text;
  const isWhole = path === `${view}?select=*`;
  const isRepeated = known && !known.isOutdated && known.marks === marks;
  const asked: Kept = { view, marks, at: Number.POSITIVE_INFINITY, writes, text: read() };
  async function read() {
    const before = known ?? (isWhole ? await viewOnDevice(path) : undefined);
    const answer = await ask(askingAfter(before, marks));
    const changes = answer.headers.get('x-mark');
    const own = isWhole ? (changes ?? markIn(answer)) : undefined;
    if (own) {
      asked.own = own;
      noteMark(view, own);
    }
    const text =
      changes === null || !before ? await answer.text() : changed(await before.text, await answer.json());
    asked.at = Date.now();
    if (own) void keepOnDevice(path, text, own);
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

function isSame({ view, own, marks, at, isSure }: Kept, now: string | undefined) {
  if (own) return stillShows(view, own);
  return now !== undefined && now === marks && (isSure || Date.now() - at < WHILE);
}

/** What the player has just changed is asked past all that the browser and the server remember. */
function askingAfter(known: Partial<Kept> | undefined, marks: string | undefined): RequestInit {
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

function keep(path: string, asked: Kept) {
  kept.delete(path);
  kept.set(path, asked);
  asked.text.catch(() => kept.get(path) === asked && kept.delete(path));
  const [oldest = ''] = kept.keys();
  if (kept.size > MOST) kept.delete(oldest);
}

/** The player has changed these views. */
export function forgetViews(names: readonly string[]) {
  for (const each of kept.values()) if (names.includes(each.view)) each.isOutdated = true;
}
