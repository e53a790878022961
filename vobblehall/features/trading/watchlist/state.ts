import { ls, lss } from '../../../shared/device.ts';
import { isTraded } from '../prices.ts';

export const MOST = 12;

/** Rings once a price is at or above `p` (1), or at or below it (-1). */
export interface Alert {
  s: string;
  p: number;
  d: 1 | -1;
}

/** What the player follows on this device, the prices that ring, and what each asset cost when it was added. */
export const WL = { list: [] as string[], alerts: [] as Alert[], base: {} as Record<string, number> };

export function readWatchlist() {
  WL.list = ls('korl-watch', ['AVAX', 'KORL', 'NVDA']).filter(isTraded);
  WL.alerts = ls('korl-alerts', []);
  WL.base = ls('korl-watch-base', {});
}

export function wlSave() {
  lss('korl-watch', WL.list);
  lss('korl-alerts', WL.alerts);
  lss('korl-watch-base', WL.base);
}
