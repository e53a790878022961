import { get } from '../../../core/backend.ts';
import { hasChanged, viewsChanged } from '../../../core/news/news.ts';
import { part } from '../../../core/parts.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { townChanged, v3Load } from '../../../map/sync/town-news.ts';
import { TOWN, V3 } from '../../../map/town.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { refreshScreen, V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { marketParts } from '../marketplace/market-parts.ts';
import { MAX_LISTED } from './listed.ts';

export function install() {
  V3.list = [];
  TOWN.list = () => get(`empire_market_list?select=*&order=created_at.desc&limit=${MAX_LISTED}`);
  townChanged.after('property market', () => refreshScreen('market'));
  viewsChanged.after('property market', (names) => {
    if (names.has('empire_market_list') && hasChanged('empire_market_list')) void v3Load(true);
  });
  Object.assign(CERR, {
    listed: 'This plot is listed for sale. Unlist it first.',
    price_high: 'That is far above what it is worth. Ask for less.',
    price_low: 'That is far below what it is worth. Ask for more.',
    too_dear: 'That is far more than the city would ask you for the same.',
    trophy_plot: "Trophies can't be sold or rented.",
    island_korl: 'Zare Vurez plots are paid in $KORL.',
  });
  CG_IT.market = {
    icon: '🏷️',
    title: 'Property market',
    subtitle: 'Buy or rent buildings',
    groups: { build: 70 },
    picture: 'villa',
  };
  marketParts.push(part(() => import('./in-marketplace.ts')));
  V3P.market = whenOpened(() => import('./property-screen.ts'));
}
