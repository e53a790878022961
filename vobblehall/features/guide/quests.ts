import { CERR } from '../../map/sync/action-errors.ts';
import { CG_IT } from '../../panel/menu/menu-entries.ts';
import { V3P } from '../../panel/screens.ts';
import { whenOpened } from '../../panel/when-opened.ts';

export function install() {
  CERR.bad_quest = 'That quest does not exist.';
  CERR.quest_open = 'Finish the quest first.';
  CG_IT.quests = {
    icon: '🧭',
    title: 'Quests',
    mark: 'NEW',
    subtitle: 'Explore KORLAN, earn coins every week',
    groups: { earn: 40, compete: 30 },
  };
  V3P.quests = whenOpened(() => import('./quests-screen.ts'), 'soon');
}
