import { ls, lss } from '../../../shared/device.ts';
import { isTraded } from '../prices.ts';

export const MAX_ASSETS = 12;

/** Rings once the price is at least `p` (1), or at most `p` (-1). */
export interface Alert {
  s: string;
  p: number;
  d: 1 | -1;
}

/** The watchlist of this device, its alerts, and the price of each asset when it was added. */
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
