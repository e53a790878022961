import { whenOpened } from '../../panel/when-opened.ts';
import { earnPlaces } from '../money/earning/places.ts';

export function install() {
  earnPlaces['wallet bonus'] = whenOpened(() => import('./wallet-bonus-box.ts'));
}
