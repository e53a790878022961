import { DAY } from '../../../records/time.ts';
import { cityNow } from '../../shared/city-clock.ts';
import { ls, lss } from '../../shared/device.ts';

/** Stores for each player on this device until when they have been notified. New players get the news of the last day. */
export function notifiedUntil(key: string) {
  let stored: Record<string, string> = {};
  function store(name: string, at: string) {
    stored = { ...stored, [name]: at };
    lss(key, stored);
    return at;
  }
  return {
    since(name: string) {
      stored = ls(key, stored);
      return stored[name] ?? store(name, new Date(cityNow() - DAY).toISOString());
    },
    store,
  };
}
