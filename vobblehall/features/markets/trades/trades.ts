import { CITY_ACCOUNT, type MeRecord } from '../../../../records/city.ts';
import { TRADE } from '../../../../records/markets/trades.ts';
import { whenCalled } from '../../../core/parts.ts';
import { verified } from '../../../core/player.ts';
import { bigAnchor } from '../../../map/buildings/large-buildings.ts';
import { v3Mine } from '../../../map/plots/identity.ts';
import { ZEZO } from '../../../map/state.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { notSuggested } from '../../../panel/menu/menu.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { showScreen, V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { el } from '../../../shared/elements.ts';
import { hasEarned } from '../../guide/celebrations.ts';
import { homePlaces } from '../../home-screen/home.ts';
import { addToCard } from '../../land/card.ts';
import { actionRow } from '../../land/card-actions.ts';
import { iconButton, playerButtons } from '../../players/social/player-buttons.ts';
import { openPart } from '../storage/parts.ts';
import { isTradable } from './lots.ts';

const tradeWith = whenCalled(() => import('./trade-window.ts'), 'tradeWith');

export function install() {
  V3P.trades = whenOpened(() => import('./trades-screen.ts'));
  CG_IT.trades = {
    icon: '🤝',
    title: 'Trades',
    mark: 'NEW',
    subtitle: 'Swap plots and coins with other players',
    groups: { me: 20 },
  };
  // Hidden from new players until their first rent, unless they have an offer.
  notSuggested.trades = () => !hasEarned() && !ZEZO.me?.trade;
  homePlaces.trades = showWaiting;
  globalThis.__tradeWith = tradeWith;
  playerButtons.after('trades', (buttons, handle) => {
    if (verified()) iconButton(buttons, '🤝', `Trade with ${handle}`, () => tradeWith(handle));
  });
  addToCard('trades', (card, tile) => {
    const isOthers = !v3Mine(tile) && tile.handle !== CITY_ACCOUNT;
    const front = bigAnchor(tile) ?? tile;
    if (!verified() || !ZEZO.me?.earned || !isOthers || ZEZO.world || !isTradable(front)) return;
    const row = actionRow(card, 'trade');
    v3Btn(row, '🤝 Offer a trade', () => tradeWith(tile.handle, front), 'ghost');
  });
  Object.assign(CERR, refusals);
}

function showWaiting(part: HTMLElement, { trade }: MeRecord) {
  if (!trade) return;
  const button = el('button', 'cghot');
  button.type = 'button';
  const text = el('span');
  text.append(
    el('b', null, `${trade.from} offers you a trade`),
    el('small', null, 'Look what they give, and answer'),
  );
  button.append(el('span', 'qi', '🤝'), text);
  button.onclick = () => (trade.kind === 'plots' ? showScreen('trades') : openPart('trade'));
  part.append(button);
}

const refusals = {
  trade_self: 'You cannot trade with yourself.',
  bad_trade: `Check the trade: up to ${TRADE.plots} plots each side, coins from 0.`,
  trade_plot_gone: 'One of the plots in this trade is no longer owned by that player.',
  too_many_trades: `You have ${TRADE.openOffers} open offers. Wait for answers or cancel one.`,
  trade_changed: 'What stands on a plot that you want has changed. Look again before you send it.',
  trade_gone: 'This trade is no longer open.',
  trade_no_coins_them: 'The other player does not have enough coins for this trade any more.',
  trade_max_tiles_them: 'The other player has no room for more plots.',
  trade_area_limit_them: 'The other player may not own land in one more neighbourhood yet.',
  trade_clan_district_them:
    "One of your plots lies in a clan's block, and the other player isn't in that clan.",
  trade_level_low_them: "The other player's empire level is too low for one of your buildings.",
  trade_holder_only_them:
    'One of your buildings is for $KORL holders, and the other player holds too little.',
  trade_in_debt_them: 'The other player is in debt and may not get land now.',
  trade_listed_them: 'One of their plots is for sale on the market.',
  trade_deed_onchain_them: "One of their plots belongs to a deed, which can't be swapped here.",
  trade_trophy_plot_them: "Trophies can't be swapped.",
  trade_still_building_them: 'They are still building on one of these plots.',
  trade_damaged_them: 'One of their buildings is damaged. They have to repair it first.',
  trade_mortgaged_them: 'The bank still has a share in one of their homes.',
};
