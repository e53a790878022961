import { CERR } from '../../map/sync/action-errors.ts';
import { CG_IT } from '../../panel/menu/menu-entries.ts';
import { V3P } from '../../panel/screens.ts';
import { whenOpened } from '../../panel/when-opened.ts';

export function install() {
  V3P.korlshop = whenOpened(() => import('./korl-shop-screen.ts'));
  CG_IT.korlshop = {
    icon: '💎',
    title: 'Spend $KORL',
    subtitle: 'Premium items for $KORL',
    words: 'boosts farm truck speed perk spotlight render slot',
    groups: { korl: 60 },
    picture: 'pictures/golden-truck.webp',
  };
  Object.assign(CERR, {
    perk_max: 'You already bought the maximum of this boost.',
    nobody_to_hurry: 'Get an animal or a machine for your farm first.',
    nothing_at_work: 'Your animals and machines are resting. Put them to work first.',
  });
}
