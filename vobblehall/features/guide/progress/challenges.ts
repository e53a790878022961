import { CHALLENGES } from '../../../../records/guide/challenges.ts';
import { returnToCity } from '../../../map/showing.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { showScreen, V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';

export function install() {
  V3P.goals = whenOpened(() => import('./challenges-screen.ts'));
  CG_IT.goals = {
    icon: '🏆',
    title: 'Challenges',
    mark: 'NEW',
    subtitle: `${CHALLENGES} goals in the city, your park and your skills`,
    words: 'challenge chain level',
    groups: { earn: 70, me: 60 },
    picture: 'gym',
  };
  CERR.bad_goal = 'This goal does not exist.';
  globalThis.__goalsOpen = (tab = 'zezo') => {
    globalThis.__goalTab = tab;
    returnToCity();
    showScreen('goals');
  };
}
