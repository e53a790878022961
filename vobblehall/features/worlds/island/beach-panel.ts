import { CERR } from '../../../map/sync/action-errors.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';

/** Adds activities on the beach, which pay some coins every few hours. */
export function install() {
  CERR.beach_rest = 'You just did that. Come back in a few hours.';
  CG_IT.beach = {
    icon: '⛴️',
    title: 'Water taxi',
    subtitle: 'To Zare Vurez and the beach',
    groups: { travel: 70 },
    picture: 'boat_classic_nz',
  };
  V3P.beach = whenOpened(() => import('./beach-screen.ts'));
}
