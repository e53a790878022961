import { MAX_WATCHED } from '../../../../records/markets/watching.ts';
import { tabPage } from '../../../core/page/tab-page.ts';
import { TABS } from '../../../core/page/tabs.ts';
import { whenCalled } from '../../../core/parts.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { entryActions } from '../../../panel/menu/menu.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { homePlaces } from '../../home-screen/home.ts';
import { showMarketTile } from './home-tile.ts';
import * as wayThere from './navigation.ts';

const load = () => import('./marketplace-page.ts');

export function install() {
  CERR.watch_many = `Your watchlist is full (${MAX_WATCHED}).`;
  TABS.add('market');
  wayThere.install();
  CG_IT.mkt = {
    icon: '🛍️',
    title: 'Marketplace',
    mark: 'NEW',
    subtitle: 'Everything players sell, in one place',
    groups: { build: 30, korl: 50 },
    picture: 'mall',
  };
  V3P.mkt = whenOpened(load);
  entryActions.mkt = () => wayThere.mkGo();
  homePlaces.marketplace = showMarketTile;
  tabPage('market', load);
  globalThis.__mkPage = whenCalled(load, 'showPage');
  globalThis.__mkGo = () => wayThere.mkGo();
  globalThis.__mkItem = wayThere.mkGo;
}
