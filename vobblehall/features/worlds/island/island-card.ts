import type { PlotTile } from '../../../../records/city.ts';
import { ISLAND } from '../../../../records/plots.ts';
import { isReserved } from '../../../../records/reserved-land.ts';
import { ISLAND_LEVEL, isIslandBeach } from '../../../../records/worlds/island.ts';
import { verified } from '../../../core/player.ts';
import { tileAt } from '../../../map/plots/grid.ts';
import { v3Mine } from '../../../map/plots/identity.ts';
import { whyNotOwn } from '../../../map/plots/land-for-sale.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { showKorlFold } from '../../../panel/about-korl.ts';
import { coins } from '../../../panel/coins.ts';
import { showFailure, v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { itemOf } from '../../land/building-rules.ts';
import { buttonRow, chooseBuilding, figure } from '../../land/card.ts';
import { gainOf } from '../../land/gains.ts';
import { lotPicture } from '../../land/lot-picture.ts';
import { showOwned } from '../../land/owned-plot.ts';
import { clearPlotAnswer, plotAnswer } from '../../land/plot-answers.ts';
import { korlPay } from '../../wallet/payments/korl-pay.ts';
import { islandPrice } from './island-screen.ts';

/** Shows the selected plot of the island, and sells free ones. */
export function islandCard(card: HTMLElement) {
  const plot = ZEZO.sel;
  if (!plot) return;
  const tile = tileAt(plot.x, plot.y);
  const place = `${plot.x - ISLAND},${plot.y - ISLAND}`;
  const free = isIslandBeach(plot.x, plot.y) ? 'Beach plot' : 'Free island plot';
  const title = tile ? (tile.item ? itemOf(tile.item).name : 'Island plot') : free;
  const header = el('header', 'cth');
  header.append(el('b', null, title), el('small', null, `Zare Vurez · ${place}`), lotPicture(tile));
  card.append(header);
  if (tile?.item) showOwned(card, tile);
  else if (tile) showEmpty(card, tile);
  else if (isReserved(plot.x, plot.y)) card.append(el('p', null, 'The city keeps this plot for itself.'));
  else offer(card, plot, place);
}

/** There is no button to sell: land that was paid for in $KORL can't be sold back. */
function showEmpty(card: HTMLElement, tile: PlotTile) {
  const clan = tile.clan ? ` [${tile.clan}]` : '';
  card.append(el('p', null, (v3Mine(tile) ? 'Yours' : tile.handle) + clan));
  if (!v3Mine(tile)) return;
  card.append(el('p', null, 'Pick an island building in the Build tab.'));
  v3Btn(buttonRow(card), '🏗️ Build here', chooseBuilding);
}

function offer(card: HTMLElement, plot: Plot, place: string) {
  if (verified() && !ZEZO.me) return;
  const level = ZEZO.me?.level ?? 0;
  if (level < ISLAND_LEVEL) {
    const text = `🔒 Building on Zare Vurez opens at empire level ${ISLAND_LEVEL}. You are level ${level}.`;
    card.append(el('p', null, text));
    return;
  }
  const refusal = whyNotOwn([plot]);
  if (refusal) return card.append(el('p', null, `🔒 ${cErr(refusal)}`));
  const villa = ZEZO.items.find(({ kind, zone }) => kind === 'home' && zone === 'island');
  if (villa) figure(card, 'Villa here:', `+${gainOf(villa, plot)}% rent`, ` for ${coins(villa.cost)}`);
  const row = buttonRow(card);
  addPrice(row, plot, place);
  showKorlFold(card);
}

function addPrice(row: HTMLElement, plot: Plot, place: string) {
  const price = plotAnswer('island', plot, islandPrice);
  const retry = () => clearPlotAnswer('island', plot);
  if (price === null) return showFailure(row, 'Could not load. Try again in a moment.', retry);
  const success = '🌴 Welcome to Zare Vurez! Build your villa.';
  const { x, y } = plot;
  const buy = (button: HTMLButtonElement) =>
    korlPay('land', { x, y }, button, success, `Buy island plot ${place}`);
  v3Btn(row, `🌴 Buy for ${price ? pts(price) : '…'} $KORL 🔥`, buy).disabled = !price;
}
