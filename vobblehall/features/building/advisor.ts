import { CG_IT } from '../../panel/menu/menu-entries.ts';
import { ownEmpire } from '../../panel/own-empire.ts';
import { V3P } from '../../panel/screens.ts';
import { whenOpened } from '../../panel/when-opened.ts';

export function install() {
  CG_IT.advisor = {
    icon: '🧠',
    title: 'Zezo advisor',
    subtitle: 'What your shops need for more rent',
    groups: { build: 50 },
  };
  V3P.advisor = ownEmpire(whenOpened(() => import('./advisor-screen.ts')));
}
