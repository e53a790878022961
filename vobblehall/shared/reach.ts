import { MINUTE } from '../../records/time.ts';

/** On a slow network, whoever comes for the first time waits for a minute until the pictures leave room for anything else. */
const PATIENCE = 2 * MINUTE;
/** Characters in a millisecond that the slowest networks still send. */
const SLOWEST = 10;

/**
 * Asks the server, and gives up where nothing comes for minutes: a phone that has changed networks may wait for a quarter
 * of an hour, and with it all that waits for the same answer, such as the whole city.
 */
export async function reach(address: string, options: RequestInit = {}) {
  const hanging = new AbortController();
  const sent = typeof options.body === 'string' ? options.body.length : 0;
  const giveUp = () => hanging.abort(new TypeError('Failed to fetch'));
  const timer = setTimeout(giveUp, PATIENCE + sent / SLOWEST);
  try {
    return await fetch(address, { ...options, signal: hanging.signal });
  } finally {
    clearTimeout(timer);
  }
}
