import { CERR } from '../../../map/sync/action-errors.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { earnPlaces } from './places.ts';

export function install() {
  CERR.no_visitors = 'Build something first: tourists come for your buildings.';
  CERR.not_ready = 'Not ready yet. Wait a little.';
  earnPlaces['map income'] = whenOpened(() => import('./map-income-box.ts'));
}
