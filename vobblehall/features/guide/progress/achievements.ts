import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { ownEmpire } from '../../../panel/own-empire.ts';
import { V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';

export function install() {
  CG_IT.ach = {
    icon: '🏅',
    title: 'Achievements',
    subtitle: 'Unlock rewards',
    words: 'badge medal trophy level',
    groups: { earn: 105 },
  };
  V3P.ach = ownEmpire(whenOpened(() => import('./achievements-screen.ts')));
}
