/** Milliseconds of silence until the stream is reopened. The server sends a heartbeat every 12 seconds. */
const SILENCE_TIMEOUT_MS = 30_000;
/** Milliseconds for which the last state stays valid, while a stream is being reopened. */
const VALID_MS = 45_000;
/** Milliseconds. Some networks cut every stream, so a shorter one counts as a failure. */
const MIN_STREAM_MS = 10_000;
const MAX_DELAY_MS = 300_000;
/** The longest pause while the server is down. All pages poll it until they have a stream again. */
const MAX_DELAY_OFFLINE_MS = 20_000;
/** Without HTTP/2, a browser has six connections for all windows of the game. */
const MAX_WINDOWS = 3;

/**
 * Reads server-sent events. Unlike `EventSource`, sends headers. Reopens the stream whenever it is cut, and closes it
 * while the page is hidden. `onMessage` gets each message, and whether it is the first of a stream.
 */
export function streamFrom(
  address: () => string,
  headers: () => Promise<Record<string, string>>,
  onMessage: (data: string, isFirst: boolean) => void,
) {
  let current: AbortController | undefined;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let openedAt = 0;
  let receivedAt = Number.NEGATIVE_INFINITY;
  let failures = 0;
  let isAway = false;
  /** Milliseconds over which pages spread their requests. The server sends more if many are listening. */
  let spread = 0;

  async function open() {
    close();
    if (document.hidden) return;
    const controller = new AbortController();
    current = controller;
    openedAt = Date.now();
    await limitWindows(() => read(controller.signal).catch(() => {}));
    if (current !== controller) return;
    current = undefined;
    failures = receivedAt - openedAt < MIN_STREAM_MS ? failures + 1 : 0;
    const longest = isAway ? MAX_DELAY_OFFLINE_MS : MAX_DELAY_MS;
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
      receivedAt = Date.now();
      const lines = (rest + value).split('\n');
      rest = lines.pop() ?? '';
      for (const line of lines) {
        const [, field, value = ''] = /^(\w+): (.*)$/.exec(line) ?? [];
        if (field === 'retry') spread = Number(value);
        if (field !== 'data') continue;
        onMessage(value, isFirst);
        isFirst = false;
      }
    }
  }

  document.addEventListener('visibilitychange', () => void open());
  window.addEventListener('online', () => void open());
  setInterval(() => {
    // Phones don't notice that a connection is lost after they have slept or changed networks.
    if (current && Date.now() - Math.max(openedAt, receivedAt) > SILENCE_TIMEOUT_MS) current.abort();
  }, 5000);

  return {
    open: () => void open(),
    isLive: () => Date.now() - receivedAt < VALID_MS,
    /** Runs after a random delay, so that not all pages send requests at the same time. */
    afterRandomDelay: (run: () => void) => setTimeout(run, Math.random() * spread),
  };
}

/** Skips the call if enough windows of this browser are listening already. */
async function limitWindows(run: () => Promise<void>) {
  const { locks } = navigator;
  if (!locks) return run();
  const runIfFree = async (lock: Lock | null) => {
    if (lock) await run();
    return Boolean(lock);
  };
  try {
    for (let index = 0; index < MAX_WINDOWS; index++)
      if (await locks.request(`korl-news-${index}`, { ifAvailable: true }, runIfFree)) return;
  } catch {
    // Browsers that block their storage refuse locks, too.
    await run();
  }
}
