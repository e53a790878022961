import { MINUTE } from '../../records/time.ts';

/** On a slow network, the pictures of a first visit block all other requests for a minute. */
const TIMEOUT_MS = 2 * MINUTE;
/** Bytes per millisecond on the slowest networks. */
const MIN_BYTES_PER_MS = 10;

/** Fetches a complete response. Fails if no data arrives for minutes, as after a phone has changed networks. */
export async function fetchWithTimeout(address: string, options: RequestInit = {}) {
  const hanging = new AbortController();
  const { length = 0, size = length }: { length?: number; size?: number } = Object(options.body);
  let timer: ReturnType<typeof setTimeout> | undefined;
  const waitFor = (milliseconds: number) => {
    clearTimeout(timer);
    timer = setTimeout(() => hanging.abort(), milliseconds);
  };
  waitFor(TIMEOUT_MS + size / MIN_BYTES_PER_MS);
  try {
    const answer = await fetch(address, { ...options, signal: hanging.signal });
    const reader = answer.clone().body?.getReader();
    do waitFor(TIMEOUT_MS);
    while (reader && !(await reader.read()).done);
    return answer;
  } catch (cause) {
    // Browsers report responses that break off with other messages.
    throw new TypeError('Failed to fetch', { cause });
  } finally {
    clearTimeout(timer);
  }
}
