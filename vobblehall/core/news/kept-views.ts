import { markOf } from './news.ts';

interface Kept {
  view: string;
  /** As text, since whoever gets an answer may change it. */
  text: Promise<string>;
  /** What the view's mark was then. */
  mark: string | undefined;
}

const MOST = 60;

const kept = new Map<string, Kept>();

/** Asks a view, or tells what it last answered while the server says that nothing has changed there. */
export function askView(path: string, ask: (anew: boolean) => Promise<Response>) {
  const [view = ''] = path.split('?');
  const mark = markOf(view);
  const known = kept.get(path);
  if (mark && known?.mark === mark) return known.text;
  const asked: Kept = { view, mark, text: ask(Boolean(mark)).then(textOf) };
  async function textOf(answer: Response) {
    // A view that is read whole tells its mark itself, which may be newer than what was heard.
    if (path === `${view}?select=*`) asked.mark = answer.headers.get('etag')?.replace(/^W\/|"/g, '');
    return answer.text();
  }
  keep(path, asked);
  return asked.text;
}

function keep(path: string, asked: Kept) {
  kept.delete(path);
  kept.set(path, asked);
  asked.text.catch(() => kept.get(path) === asked && kept.delete(path));
  const [oldest = ''] = kept.keys();
  if (kept.size > MOST) kept.delete(oldest);
}

/** The player has changed these views, or possibly all. */
export function forgetViews(names?: readonly string[]) {
  for (const [path, { view }] of kept) if (!names || names.includes(view)) kept.delete(path);
}
