import type { CreationRecord } from '../../../../records/creations/creation.ts';
import { verified } from '../../../core/player.ts';
import { showFailure, v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { join, START } from '../../land/join.ts';
import { buy, cancelOffer, limitOn, offer, offerText } from '../market/buying.ts';
import { filterWorks, marketFilters } from '../market/choice.ts';
import { searching } from '../market/searching.ts';
import { crShare } from '../market/sharing.ts';
import { CR, CRW, reloadCreations, switchTab } from '../state.ts';
import { type CardAction, crCard } from './card.ts';
import { cardGrid } from './card-grid.ts';
import { showFilters } from './market-filters.ts';

export function marketTab(body: HTMLElement) {
  if (!CR.market) return showFailure(body, 'The market could not be read.', reloadCreations);
  const items = [...CR.market.items];
  const isWhole = !CR.market.more;
  const show = () => {
    const found = filterWorks(items, marketFilters);
    cards.show(found, further.hasMore() ? further.loadMore : undefined);
    none.hidden = found.length > 0;
    if (further.status() === 'loading') none.textContent = 'One moment…';
    else if (further.status() === 'failed') none.textContent = 'The market could not be read.';
    else if (marketFilters.find !== null)
      none.textContent = 'Its maker keeps this one, or it is not onchain yet.';
    else none.textContent = items.length ? 'Nothing matches. Try another word or category.' : nothingYet();
  };
  const further = searching(items, show);
  const update = () => {
    if (!isWhole) void further.loadMore();
    show();
  };
  if (marketFilters.find === null) showFilters(body, update);
  else showAlone(body);
  const none = el('p', 'cnone');
  body.append(none);
  const cards = cardGrid(body, (work) => crCard(work, actionsFor(work)));
  cards.grid.classList.toggle('alone', marketFilters.find !== null);
  update();
}

function nothingYet() {
  if (!SETTINGS.creations) return 'The market opens as soon as the creations contract is live.';
  const { firstMint = 0 } = CR.mine ?? {};
  const gift = firstMint ? ` (+${pts(firstMint)} coins)` : '';
  return `Nothing here yet. Be the first: make a house, art or an NFT for free, put it onchain${gift} and set your price.`;
}

function showAlone(body: HTMLElement) {
  const row = el('div', 'cbox wkleft');
  const words = el('div');
  const line = verified()
    ? 'Showing one shared item.'
    : 'Made by a player of Korl Zezo, a city that players build together.';
  words.append(el('b', null, line));
  row.append(words);
  if (!verified()) v3Btn(row, START, join);
  const showAll = () => {
    marketFilters.find = null;
    CRW.render?.();
  };
  v3Btn(row, 'Show the whole market', showAll, 'ghost');
  body.append(row);
}

function actionsFor(work: CreationRecord): CardAction[] {
  const { price, my_offer: ownOffer, owned } = work;
  const also = [
    { text: '🔗 Share', isQuiet: true, press: () => crShare(work) },
    ...(tokenPage(work) ? [{ text: '⛓️ Snowtrace', isQuiet: true, press: () => open(tokenPage(work)) }] : []),
  ];
  const cancel = {
    text: 'Cancel offer',
    isQuiet: true,
    press: (button: HTMLButtonElement) => cancelOffer(work, button),
  };
  const bids = ownOffer ? [cancel] : [];
  if (owned) return [{ text: 'Yours', isQuiet: true, press: () => switchTab('mine') }, ...bids, ...also];
  const bid = {
    text: offerText(work),
    isQuiet: true,
    press: (button: HTMLButtonElement) => offer(work, button),
  };
  const sale = {
    text: `🛒 Buy ${pts(price)}`,
    rests: Boolean(limitOn(work)),
    press: (button: HTMLButtonElement) => buy(work, button),
  };
  return [...(price ? [sale] : []), bid, ...bids, ...also];
}

/** Returns the URL of a work in the chain explorer. Empty for a local chain. */
function tokenPage({ token }: CreationRecord) {
  const { chainExplorer, chainNetwork, creations } = SETTINGS;
  return chainNetwork === 'local' || !chainExplorer ? '' : `${chainExplorer}/nft/${creations}/${token}`;
}
