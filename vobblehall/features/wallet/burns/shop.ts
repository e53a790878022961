import { slot } from '../../../core/slot.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';

/** The screen of the AVAX Shop. Features insert their own parts. */
export const shopScreen = slot(whenOpened(() => import('./shop-screen.ts')));

export function install() {
  CERR.bad_mode = 'Pick coins or gems.';
  CG_IT.shop = {
    icon: '🔥',
    title: 'AVAX Shop',
    subtitle: 'Burn $KORL for coins or gems',
    groups: { korl: 70 },
    picture: 'pictures/coins-and-gems.webp',
  };
  V3P.shop = shopScreen;
}
