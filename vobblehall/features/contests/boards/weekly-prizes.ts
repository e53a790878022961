import { tabPage } from '../../../core/page/tab-page.ts';
import { go } from '../../../core/page/tabs.ts';
import { entryActions } from '../../../panel/menu/menu.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { ofPrizes } from '../../../shared/real.ts';

export function install() {
  CG_IT.prizes = {
    icon: '🏆',
    title: 'Weekly prizes',
    subtitle: ofPrizes('The race, its winners and the AVAX to win', 'The race and its winners'),
    groups: { compete: 90 },
    picture: 'trophy_gold',
  };
  entryActions.prizes = () => {
    go('boards');
    return true;
  };
  tabPage('boards', () => import('./boards-page.ts'));
}
