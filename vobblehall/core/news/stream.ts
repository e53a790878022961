/** The server gives a sign of life every 12 seconds. */
const PATIENCE = 30_000;
/** What was heard still holds while a cut stream is being opened again. */
const BELIEVED = 45_000;
/** Whoever has heard a stream for a shorter time is behind a network that keeps none. */
const SHORT = 10_000;
const LONGEST_PAUSE = 300_000;
/** The longest while there is no server: all pages ask more of it until they hear it again. */
const LONGEST_AWAY = 20_000;
/** A browser without HTTP/2 has six connections for all windows that show the game. */
const MOST_WINDOWS = 3;

/**
 * Reads server-sent events, with headers that an `EventSource` can't send. The stream is opened again whenever it was cut,
 * and rests while nobody looks at the page. `hear` gets what it says, and whether that is the first thing of a stream.
 */
export function streamFrom(
  address: () => string,
  headers: () => Promise<Record<string, string>>,
  hear: (data: string, isFirst: boolean) => void,
) {
  let current: AbortController | undefined;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let openedAt = 0;
  let heardAt = Number.NEGATIVE_INFINITY;
  let failures = 0;
  let isAway = false;
  /** Up to so many milliseconds everybody waits before asking anything, the more the more listen. */
  let spread = 0;

  async function open() {
    close();
    if (document.hidden) return;
    const own = new AbortController();
    current = own;
    openedAt = Date.now();
    await inFewWindows(() => read(own.signal).catch(() => {}));
    if (current !== own) return;
    current = undefined;
    failures = heardAt - openedAt < SHORT ? failures + 1 : 0;
    const longest = isAway ? LONGEST_AWAY : LONGEST_PAUSE;
    const pause = failures ? Math.min(1000 * 2 ** failures, longest) : 500;
    timer = setTimeout(open, Math.random() * (pause + spread));
  }

  function close() {
    clearTimeout(timer);
    current?.abort();
    current = undefined;
  }

  async function read(signal: AbortSignal) {
    isAway = true;
    const answer = await fetch(address(), { headers: await headers(), signal });
    isAway = answer.status >= 500;
    if (!answer.ok || !answer.body) return;
    const reader = answer.body.pipeThrough(new TextDecoderStream()).getReader();
    let rest = '';
    let isFirst = true;
    for (;;) {
      const { done, value } = await reader.read();
      if (done) return;
      heardAt = Date.now();
      const lines = (rest + value).split('\n');
      rest = lines.pop() ?? '';
      for (const line of lines) {
        const [, field, value = ''] = /^(\w+): (.*)$/.exec(line) ?? [];
        if (field === 'retry') spread = Number(value);
        if (field !== 'data') continue;
        hear(value, isFirst);
        isFirst = false;
      }
    }
  }

  document.addEventListener('visibilitychange', () => void open());
  window.addEventListener('online', () => void open());
  setInterval(() => {
    // A phone that has slept, or changed its network, isn't told that the connection is gone.
    if (current && Date.now() - Math.max(openedAt, heardAt) > PATIENCE) current.abort();
  }, 5000);

  return {
    open: () => void open(),
    isHeard: () => Date.now() - heardAt < BELIEVED,
    /** Runs it when it is this page's turn. */
    inTurn: (run: () => void) => setTimeout(run, Math.random() * spread),
  };
}

/** Runs it, unless enough windows of this browser do so already. */
async function inFewWindows(run: () => Promise<void>) {
  const { locks } = navigator;
  if (!locks) return run();
  const runIfFree = async (lock: Lock | null) => {
    if (lock) await run();
    return Boolean(lock);
  };
  try {
    for (let place = 0; place < MOST_WINDOWS; place++)
      if (await locks.request(`korl-news-${place}`, { ifAvailable: true }, runIfFree)) return;
  } catch {
    // Where the browser blocks its store, it refuses locks too.
    await run();
  }
}
