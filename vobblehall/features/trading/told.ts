import { DAY } from '../../../records/time.ts';
import { cityNow } from '../../shared/city-clock.ts';
import { ls, lss } from '../../shared/device.ts';

/**
 * Remembers until when each player of this device was told of something. Whoever is new here hears of the last day, and
 * of all that comes after, however long they stay away.
 */
export function toldUntil(key: string) {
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
