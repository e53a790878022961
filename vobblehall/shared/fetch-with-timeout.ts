import { MINUTE } from '../../records/time.ts';

/** On a slow network, whoever comes for the first time waits for a minute until the pictures leave room for anything else. */
const PATIENCE = 2 * MINUTE;
/** Characters or bytes in a millisecond that the slowest networks still send. */
const SLOWEST = 10;

/**
 * Asks the server for an answer that is wholly here, and gives up where nothing comes for minutes: a phone that has changed
 * networks may wait for a quarter of an hour, and with it all that waits for the same answer, such as the whole city.
 */
export async function fetchWithTimeout(address: string, options: RequestInit = {}) {
  const hanging = new AbortController();
  const { length = 0, size = length }: { length?: number; size?: number } = Object(options.body);
  let timer: ReturnType<typeof setTimeout> | undefined;
  const waitFor = (milliseconds: number) => {
    clearTimeout(timer);
    timer = setTimeout(() => hanging.abort(), milliseconds);
  };
  waitFor(PATIENCE + size / SLOWEST);
  try {
    const answer = await fetch(address, { ...options, signal: hanging.signal });
    const reader = answer.clone().body?.getReader();
    do waitFor(PATIENCE);
    while (reader && !(await reader.read()).done);
    return answer;
  } catch (cause) {
    // Browsers have other words for an answer that breaks off in its middle.
    throw new TypeError('Failed to fetch', { cause });
  } finally {
    clearTimeout(timer);
  }
}
