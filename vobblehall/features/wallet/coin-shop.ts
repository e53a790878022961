import { CERR } from '../../map/sync/action-errors.ts';
import { CG_IT } from '../../panel/menu/menu-entries.ts';
import { V3P } from '../../panel/screens.ts';
import { whenOpened } from '../../panel/when-opened.ts';

export function install() {
  CG_IT.coinshop = {
    icon: '🪙',
    title: 'Buy city coins',
    subtitle: 'With $KORL, AVAX or any token',
    words: 'buy coins',
    groups: { earn: 140 },
    picture: 'pictures/coin.webp',
  };
  V3P.coinshop = whenOpened(() => import('./coin-shop-screen.ts'));
  CERR.no_coins = 'Not enough coins. Buy more under Menu → Buy city coins (AVAX, any token or $KORL).';
}
