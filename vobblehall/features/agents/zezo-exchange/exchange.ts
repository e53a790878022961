/*
 * Registers the exchange with the screens, the menu and the error texts at start. The screen
 * itself is imported only through the `whenOpened` callback, which keeps its code and styles out
 * of the first load.
 */
import { exchangeRules } from '../../../../records/agents/zezo-exchange.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { notSuggested } from '../../../panel/menu/menu.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { hasEarned } from '../../guide/celebrations.ts';

export function install() {
  V3P.exchange = whenOpened(() => import('./exchange-screen.ts'));
  CG_IT.exchange = {
    icon: '📊',
    title: 'Zezo Exchange',
    mark: 'NEW',
    subtitle: 'Trade company shares for $KORL, with a trading agent',
    words: 'invest dividends stock limits bid ask',
    groups: { money: 20, korl: 30 },
    picture: 'ck_glass',
  };
  // Hidden from new players until their first rent.
  notSuggested.exchange = () => !hasEarned();
  // Added to the shared table instead of replacing it, so texts from elsewhere survive. The codes
  // have no prefix here: one that is already in the table would be overwritten.
  Object.assign(CERR, {
    link_wallet: 'Link your wallet first (Holder perks). Your $KORL is paid from it and received in it.',
    too_many_orders: `You have ${exchangeRules.orders} open orders. Cancel one first.`,
    exchange_closed: 'The Zezo Exchange is closed right now.',
    bad_order: `Check the price and the number of shares (1 to ${exchangeRules.shares}).`,
    bad_rules: `Check the rules: sell price above buy price, max shares 0 to ${exchangeRules.shares}.`,
    unknown_company: 'Unknown company.',
    order_gone: 'That order is no longer open.',
  });
}
