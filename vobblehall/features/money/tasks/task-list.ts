import { whenOpened } from '../../../panel/when-opened.ts';
import { earnPlaces } from '../earning/places.ts';

/** The tasks on the Earn panel. */
export function install() {
  earnPlaces.tasks = whenOpened(() => import('./tasks-box.ts'));
}
