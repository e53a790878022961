import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { ownEmpire } from '../../../panel/own-empire.ts';
import { V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { earnPlaces } from '../../money/earning/places.ts';

export function install() {
  earnPlaces['wallet bonus'] = whenOpened(() => import('./wallet-bonus-box.ts'));
  V3P.walletbonus = ownEmpire(whenOpened(() => import('./wallet-bonus-screen.ts')));
  CG_IT.walletbonus = {
    icon: '🎁',
    title: 'Tessel Wallet bonus',
    subtitle: 'Coins for your wallet, and for each friend who gets one',
    words: 'invite friends referral link free coins',
    groups: { korl: 180 },
  };
}
