import { CERR } from '../../../map/sync/action-errors.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { earnPlaces } from './places.ts';

export function install() {
  CERR.no_map_award = 'That prize was there until Monday.';
  earnPlaces['map awards'] = whenOpened(() => import('./map-awards-box.ts'));
}
