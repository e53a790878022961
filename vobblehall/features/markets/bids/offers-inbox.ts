import { PAYMENT_HOURS } from '../../../../records/markets/offers.ts';
import { ZEZO } from '../../../map/state.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { notSuggested } from '../../../panel/menu/menu.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { homePlaces } from '../../home-screen/home.ts';
import { showWaiting } from './waiting-bids.ts';

export function install() {
  CG_IT.offers = {
    icon: '📨',
    title: 'Offers',
    subtitle: 'Bids on your furniture and NFTs',
    words: 'bid sell buy inbox',
    groups: { korl: 160 },
  };
  V3P.offers = whenOpened(() => import('./offers-screen.ts'));
  notSuggested.offers = () => !ZEZO.me?.bidding;
  homePlaces.offers = showWaiting;
  Object.assign(CERR, {
    in_auction: 'This is in an auction right now.',
    promised: `This is promised to somebody who has ${PAYMENT_HOURS} hours to pay.`,
    in_shop: 'An agent is selling this right now. Take it back first.',
    bidder_not_fit: "They can't have this right now. Wait, or decline their offer.",
    buyer_no_coins: 'The buyer no longer has enough coins.',
  });
}
