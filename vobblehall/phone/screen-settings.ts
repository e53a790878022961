import { settings } from '../shared/settings.ts';
import { phone } from './bridge.ts';
import { city, drawIn } from './city.ts';

/** Applies the battery saver: the map stays in light mode while it is on. */
export function eco() {
  document.documentElement.classList.toggle('eco', settings().eco);
  city().applySettings();
}

/** Asks the phone to stay sideways, or to turn with the player. */
export function orient() {
  phone((it) => it.setOrientation(settings().land ? 'landscape' : 'auto'));
  drawIn(400);
}
