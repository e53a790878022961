import { whenOpened } from '../../../panel/when-opened.ts';
import { earnPlaces } from '../earning/places.ts';

export function install() {
  earnPlaces.tasks = whenOpened(() => import('./tasks-box.ts'));
}
