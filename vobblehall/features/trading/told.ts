import { ls, lss } from '../../shared/device.ts';

const DAY = 86_400_000;

/** Remembers until when each player of this device was told of something. Whoever is new here hears of the last day. */
export function toldUntil(key: string) {
  let kept: Record<string, string> = {};
  return {
    since(name: string) {
      kept = ls(key, kept);
      return kept[name] ?? new Date(Date.now() - DAY).toISOString();
    },
    keep(name: string, at: string) {
      kept = { ...kept, [name]: at };
      lss(key, kept);
    },
  };
}
