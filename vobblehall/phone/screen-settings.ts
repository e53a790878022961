import { settings } from '../shared/settings.ts';
import { phone } from './bridge.ts';
import { city, drawAfter } from './city.ts';

/** Applies the battery saver, which keeps the map at low graphics. */
export function eco() {
  document.documentElement.classList.toggle('eco', settings().eco);
  city().applySettings();
}

export function orient() {
  phone((app) => app.setOrientation(settings().land ? 'landscape' : 'auto'));
  drawAfter(400);
}
