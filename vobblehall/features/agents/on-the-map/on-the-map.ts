import { whenIdle } from '../../../core/idle.ts';
import { part } from '../../../core/parts.ts';
import { cityLoaded } from '../../../map/sync/loading.ts';

const street = part(() => import('./street.ts'));

/** Loads the agents on the map after the city, while the page is idle. */
export function install() {
  cityLoaded.after('agents on the map', () => {
    if (!street.loaded) whenIdle(street.load);
  });
}
