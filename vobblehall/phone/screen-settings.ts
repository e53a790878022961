import { ls } from '../shared/device.ts';
import { phone } from './bridge.ts';
import { city, drawIn } from './city.ts';
import { SET } from './settings.ts';

/** Applies the battery saver: the map stays in light mode while it is on, and then follows the graphics setting. */
export function eco() {
  document.documentElement.classList.toggle('eco', SET.eco);
  const { gfx } = ls<{ gfx?: string } | null>('korl-city-set', null) ?? {};
  const zezo = city().zezo();
  zezo.lq = SET.eco || gfx === 'low';
  zezo.lqLock = zezo.lq;
  city().draw();
}

/** Asks the phone to stay sideways, or to turn with the player. */
export function orient() {
  phone((it) => it.setOrientation(SET.land ? 'landscape' : 'auto'));
  drawIn(400);
}
