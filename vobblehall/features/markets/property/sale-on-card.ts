import { NOT_FOR_SALE } from '../../../../records/buildings.ts';
import type { PlotTile } from '../../../../records/city.ts';
import type { PlotListing } from '../../../../records/town.ts';
import { get } from '../../../core/backend.ts';
import { whenCalled } from '../../../core/parts.ts';
import { verified } from '../../../core/player.ts';
import { bqAt } from '../../../map/plots/building-jobs.ts';
import { tileAt } from '../../../map/plots/grid.ts';
import { v3Mine } from '../../../map/plots/identity.ts';
import { tileCard } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { townRead } from '../../../map/sync/town-news.ts';
import { V3 } from '../../../map/town.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { kv } from '../../../panel/label-row.ts';
import { $, el } from '../../../shared/elements.ts';
import { fmtOwnShort, pts } from '../../../shared/format.ts';
import { itemOf, owedOn, selMine } from '../../land/building-rules.ts';
import { buttonRow } from '../../land/card.ts';
import { actionRow } from '../../land/card-actions.ts';
import { plotAnswer } from '../../land/plot-answers.ts';
import { plotBuyBtns } from './buying.ts';
import { MAX_LISTED, unlistButton } from './listed.ts';
import { priceTxt } from './prices.ts';

const v3SellPrompt = whenCalled(() => import('./selling.ts'), 'v3SellPrompt');

let shownOffers: PlotListing[] = [];

export function install() {
  tileCard.after('offers of players', showOffers);
  townRead.after('offers on the card', () => {
    if (JSON.stringify(offersHere()) !== JSON.stringify(shownOffers)) tileCard();
  });
}

function offersHere() {
  const { sel } = ZEZO;
  if (!sel) return [];
  const listed = V3.list.filter(({ x, y }) => x === sel.x && y === sel.y);
  const isComplete = V3.list.length < MAX_LISTED || !tileAt(sel.x, sel.y)?.handle;
  if (listed.length || isComplete || ZEZO.world > 1) return listed;
  return plotAnswer('offers', sel, offersAt) ?? [];
}

function offersAt({ p_x, p_y }: { p_x: number; p_y: number }) {
  return get<PlotListing[]>(`empire_market_list?select=*&x=eq.${p_x}&y=eq.${p_y}`);
}

function showOffers() {
  shownOffers = offersHere();
  const card = $('ctile');
  const tile = ZEZO.sel && tileAt(ZEZO.sel.x, ZEZO.sel.y);
  if (!card || !tile?.handle || ZEZO.world > 1) return;
  const sale = shownOffers.find(({ kind }) => kind === 'sale');
  const rent = shownOffers.find(({ kind }) => kind !== 'sale');
  if (sale) showPrice(card, priceTxt(sale));
  if (rent) card.append(el('p', null, rentLine(rent)));
  if (v3Mine(tile)) offerOwn(card, tile, Boolean(rent));
  else if (sale && verified()) plotBuyBtns(buttonRow(card), sale, 'plot', sale.seller);
}

/** Puts the price above all buttons. */
function showPrice(card: HTMLElement, price: string) {
  const buttons = card.querySelector('.crow');
  kv(card, '🏷️ For sale', price, 'gold');
  if (buttons && card.lastElementChild) buttons.before(card.lastElementChild);
}

/** Trophies can't be sold. Before the first rent, neither can empty land, as the player should build on it. */
export function canOffer(tile: PlotTile) {
  const isTrophy = tile.item && itemOf(tile.item).lvl >= NOT_FOR_SALE;
  const isUndamaged = !tile.damaged_at && !bqAt(tile);
  return !isTrophy && isUndamaged && !owedOn(tile) && Boolean(tile.item || ZEZO.me?.earned);
}

function offerOwn(card: HTMLElement, tile: PlotTile, isRented: boolean) {
  const isAt = ({ x, y }: { x: number; y: number }) => x === tile.x && y === tile.y;
  // The list only has the latest offers.
  const own = shownOffers.find(({ kind }) => kind === 'sale') ?? ZEZO.me?.perks?.listings?.find(isAt);
  if (own) return unlistButton(actionRow(card, 'trade'), own.id);
  if (!selMine() || isRented || tile.item === 'big_part' || !canOffer(tile)) return;
  v3Btn(actionRow(card, 'trade'), '🏷️ Sell on the market', (button) => v3SellPrompt(tile, button), 'ghost');
}

function rentLine({ kind, price, days, tenant, end_at }: PlotListing) {
  if (kind === 'rent') return `🔑 For rent: ${coins(price)}/day · ${pts(days)} days`;
  return `🔑 Rented by ${tenant}${end_at ? ` until ${fmtOwnShort(end_at)}` : ''}`;
}
