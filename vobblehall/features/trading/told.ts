import { DAY } from '../../../records/time.ts';
import { cityNow } from '../../shared/city-clock.ts';
import { ls, lss } from '../../shared/device.ts';

/** Stores until when each player on this device has been notified. New ones get the news of the last day. */
export function notifiedUntil(key: string) {
  let kept: Record<string, string> = {};
  function keep(name: string, at: string) {
    kept = { ...kept, [name]: at };
    lss(key, kept);
    return at;
  }
  return {
    since(name: string) {
      kept = ls(key, kept);
      return kept[name] ?? keep(name, new Date(cityNow() - DAY).toISOString());
    },
    keep,
  };
}
