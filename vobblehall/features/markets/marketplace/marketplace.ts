import { curTab, TABS, tab } from '../../../core/page/tabs.ts';
import { onWho } from '../../../core/player.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { ways } from '../../../panel/menu/menu.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { V3P } from '../../../panel/screens.ts';
import { $, el } from '../../../shared/elements.ts';
import { homePlaces } from '../../home/home.ts';
import { showMarketTile } from './home-tile.ts';
import { MK } from './list.ts';
import * as pictures from './pictures.ts';
import * as view from './view.ts';
import * as wayThere from './way-there.ts';

/** How far down the list the player was when they opened an offer. */
let depth = 0;

/** Everything for sale in the city, on a page of its own and as a screen of the panel. */
export function install() {
  CERR.watch_many = 'Your watchlist is full (200).';
  TABS.add('market');
  wayThere.install();
  pictures.install();
  view.install();
  CG_IT.mkt = {
    icon: '🛍️',
    title: 'Marketplace',
    subtitle: 'Everything players sell, in one place',
    groups: { build: 30, korl: 50 },
  };
  V3P.mkt = (body) => {
    // The page is being looked at, and the panel behind it.
    if (wayThere.isOnPage()) return;
    const host = el('div');
    body.append(host);
    view.mkDraw(host);
  };
  ways.mkt = () => wayThere.mkGo();
  homePlaces.marketplace = showMarketTile;
  tab.after('marketplace', () => curTab === 'market' && mkPage());
  onWho.after('marketplace', () => {
    MK.at = 0;
    if (curTab === 'market') mkPage();
  });
  window.addEventListener('scroll', () => {
    if (wayThere.isOnPage() && !wayThere.openId()) depth = scrollY;
  });
}

function mkPage() {
  const page = $('mkpage');
  if (!page) return;
  const top = wayThere.openId() ? 0 : depth;
  view.mkDraw(page);
  window.scrollTo({ top, behavior: 'instant' });
}
