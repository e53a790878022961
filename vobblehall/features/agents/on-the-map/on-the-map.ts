import { whenIdle } from '../../../core/idle.ts';
import { part } from '../../../core/parts.ts';
import { cityLoaded } from '../../../map/sync/loading.ts';

const street = part(() => import('./street.ts'));

/** Agents come into the streets once the player has seen the city. */
export function install() {
  cityLoaded.after('agents on the map', () => {
    if (!street.here) whenIdle(street.bring);
  });
}
