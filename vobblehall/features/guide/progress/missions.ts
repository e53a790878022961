import { CERR } from '../../../map/sync/action-errors.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { ownEmpire } from '../../../panel/own-empire.ts';
import { V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';

export function install() {
  CG_IT.missions = {
    icon: '🎯',
    title: 'Daily missions',
    subtitle: '3 new every day',
    words: 'tasks daily',
    groups: { earn: 100 },
  };
  V3P.missions = ownEmpire(whenOpened(() => import('./missions-screen.ts'), 'soon'));
  CERR.not_done = 'Finish the mission first.';
  CERR.claimed = 'Already claimed.';
  CERR.bad_mission = 'That mission is not active today.';
}
