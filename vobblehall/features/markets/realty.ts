import { CG_IT } from '../../panel/menu/menu-entries.ts';
import { V3P } from '../../panel/screens.ts';
import { whenOpened } from '../../panel/when-opened.ts';

export function install() {
  CG_IT.realty = {
    icon: '🔑',
    title: 'Korl Realty',
    subtitle: 'Sell property for $KORL',
    groups: { build: 80 },
    picture: 'realtor',
  };
  V3P.realty = whenOpened(() => import('./realty-screen.ts'));
}
