import { entryActions } from '../../../panel/menu/menu.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { showScreen, V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { NQ, TABS, type Tab } from './tower-tabs.ts';

export function install() {
  CG_IT.nasdaq = {
    icon: '📊',
    title: 'Nasdaq Tower',
    subtitle: 'Stocks, ETFs and crypto',
    words: 'trade stocks invest funds bitcoin crypto exchange portfolio',
    groups: { money: 40 },
    picture: 'nasdaqtower',
  };
  V3P.nasdaq = whenOpened(() => import('./nasdaq-screen.ts'));
  for (const tab of Object.keys(TABS) as Tab[])
    entryActions[`nasdaq:${tab}`] = () => {
      NQ.tab = tab;
      showScreen('nasdaq');
      return true;
    };
}
