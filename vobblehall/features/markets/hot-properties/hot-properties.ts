import { FIRST_RENT } from '../../../../records/players/profiles.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { coins } from '../../../panel/coins.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { homePlaces } from '../../home-screen/home.ts';
import { showHotTile } from './home-tile.ts';
import { clearOnSignIn } from './round.ts';

export function install() {
  CERR.already_yours = 'You already own this hot spot. Wait until someone buys it from you.';
  CERR.hot_price = 'The price has just changed. Have a look at the new one.';
  CERR.hot_rent = `Spots of other players open once your shops have earned ${coins(FIRST_RENT)} plus the price. Start with one that nobody owns.`;
  CERR.hot_limit = 'That is more than you can put into hot spots at your level.';
  CG_IT.hot = {
    icon: '🔑',
    title: 'Hot Properties',
    mark: 'NEW',
    subtitle: 'Buy, flip and hold the Vault key',
    words: 'vault key flip spot game',
    groups: { earn: 50, build: 10 },
    picture: 'casino',
  };
  V3P.hot = whenOpened(() => import('./hot-screen.ts'));
  homePlaces['hot properties'] = showHotTile;
  clearOnSignIn();
}
