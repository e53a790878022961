import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { LMK } from '../../land/landmarks/registry.ts';

export function install() {
  if (!SETTINGS.lifi || !SETTINGS.korlToken) return;
  V3P.trade = whenOpened(() => import('./trade-screen.ts'));
  CG_IT.trade = {
    icon: '🏦',
    title: 'Trade House',
    subtitle: 'Buy $KORL with any coin',
    groups: { korl: 190 },
    picture: 'tradehouse',
  };
  LMK.set('tradehouse', {
    label: 'TRADE HOUSE',
    col: 'rgba(122,90,18,.95)',
    tab: 'trade',
    title: '🏦 Trade House',
    sub: 'Buy $KORL · owned by the city',
    text: "The city's Trade House: buy $KORL here with any coin on any chain.",
    btn: [{ icon: '🏦', title: 'Buy $KORL', target: 'trade' }],
  });
}
