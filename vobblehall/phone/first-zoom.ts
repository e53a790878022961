import { ls, lss } from '../shared/device.ts';
import { $ } from '../shared/elements.ts';
import { city } from './city.ts';

/** Starts closer on the first visit, as houses are tiny on a phone when the whole city is visible. */
export function firstZoom() {
  if (ls('korl-city-z0', 0)) return;
  const { zoom } = city().zezo();
  const map = $('ccv');
  if (!map) return;
  lss('korl-city-z0', 1);
  const startZoom = Math.min(innerWidth, innerHeight) < 500 ? 0.62 : 0.5;
  if (zoom < startZoom) city().zoomAt(map.clientWidth / 2, map.clientHeight / 2, startZoom);
}
