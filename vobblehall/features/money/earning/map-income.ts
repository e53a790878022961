import { refusalsOf } from '../../../map/sync/action-errors.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { earnPlaces } from './places.ts';

export function install() {
  refusalsOf.empire_tourism_ = {
    nothing_built: 'Build something first: tourists come for your buildings.',
    not_ready: 'Not yet: tourists come back once a day.',
  };
  earnPlaces['map income'] = whenOpened(() => import('./map-income-box.ts'));
}
