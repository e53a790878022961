import { MAX_OWNED_SHARE } from '../../../../records/money/companies.ts';
import { percent } from '../../../../records/text.ts';
import { ZEZO } from '../../../map/state.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { entryActions } from '../../../panel/menu/menu.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { showScreen, V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';

export function install() {
  Object.assign(CERR, REFUSALS);
  CG_IT.shares = {
    icon: '📈',
    title: 'Zezo companies',
    subtitle: 'Own shares, earn dividends',
    words: 'invest dividends airport arena harbor metro stock',
    groups: { money: 30 },
    picture: 'office',
  };
  V3P.shares = whenOpened(() => import('./companies-screen.ts'));
  // The cards of the stadium and the airport link to their own shares.
  for (const code of ['ARENA', 'AIR'])
    entryActions[`shares:${code}`] = () => {
      ZEZO.coFocus = code;
      showScreen('shares');
      return true;
    };
}

const REFUSALS = {
  not_enough_shares: 'You do not have that many free shares.',
  shares_in_orders:
    'Some of these shares are in an open sell order on the Zezo Exchange. Cancel that order first.',
  max_shares: `Nobody can hold more than ${percent(MAX_OWNED_SHARE)} of a company.`,
  sold_out: 'Sold out.',
  few_shares: 'So many shares are no longer left. Take a few less.',
  no_dividends: 'No dividends yet. They come once a day, for every share that you held all day.',
};
