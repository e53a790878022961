import { clearOnPlayerChange } from '../../../core/answer-cache.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { paidFor, tooLate } from '../../wallet/payments/paid-for.ts';
import { XM, xLoad } from './korl-goods.ts';

export function install() {
  clearOnPlayerChange('goods for $KORL', XM);
  paidFor.after('goods for $KORL', () => XM.d && xLoad(true));
  CG_IT.store = {
    icon: '🛍️',
    title: 'Shop',
    subtitle: 'Boosts, style, fireworks: $KORL, AVAX or any token',
    words: 'shop buy korl avax style boost',
    groups: { korl: 10 },
    picture: 'zezo/vault/vx_rocket.webp',
  };
  V3P.store = whenOpened(() => import('./shop-screen.ts'));
  CERR.have_it = 'You already own this one.';
  CERR.most_bonus = 'You have the greatest $KORL bonus already.';
  tooLate.set('have_it', 'You had it already.');
}
