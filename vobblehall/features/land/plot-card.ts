import type { PlotTile } from '../../../records/city.ts';
import { blockOf, DT, isCanal, isLand, isRail, isRoad, isShop, zoneXY } from '../../../records/plots.ts';
import { zoneRent } from '../../../records/rent.ts';
import { isReserved } from '../../../records/reserved-land.ts';
import { percent } from '../../../records/text.ts';
import { selectPlot } from '../../map/controls/tap.ts';
import { pictureArrived } from '../../map/pictures/sprites.ts';
import { isPlaza, tileAt } from '../../map/plots/grid.ts';
import { v3Mine } from '../../map/plots/identity.ts';
import { tileCard } from '../../map/showing.ts';
import { type Plot, ZEZO } from '../../map/state.ts';
import { MOVES } from '../../panel/best-move.ts';
import { coins } from '../../panel/coins.ts';
import { v3Btn } from '../../panel/kit.ts';
import { showScreen, V3P } from '../../panel/screens.ts';
import { scrollToCard } from '../../panel/scrolling/scroll-into-view.ts';
import { el } from '../../shared/elements.ts';
import { itemOf } from './building-rules.ts';
import { buttonRow, emptyCard } from './card.ts';
import { cityLotPicture, lotPicture } from './lot-picture.ts';
import { showFreeLand } from './new-land/free-land.ts';
import { landMoves } from './new-land/land-moves.ts';
import { showOwned } from './owned-plot.ts';

export function install() {
  tileCard.fill('plot card', showPlot);
  selectPlot.after('plot card', scrollIntoView);
  pictureArrived.after('plot card', () => {
    if (ZEZO.sel) tileCard();
  });
  Object.assign(MOVES, landMoves);
}

function showPlot() {
  const card = emptyCard();
  if (!card) return;
  if (ZEZO.sel) return showPlace(card, ZEZO.sel);
  card.classList.add('cempty');
  card.append(el('p', null, '👆 Tap a plot on the map to see who owns it, buy land or build.'));
}

function showPlace(card: HTMLElement, plot: Plot) {
  const { x, y } = plot;
  const tile = tileAt(x, y);
  const header = el('header', 'cth');
  header.append(el('b', null, nameOf(plot, tile)), el('small', null, `Plot ${x},${y} · ${placeOf(plot)}`));
  card.append(header);
  if (isRoad(x, y)) return;
  if (isShop(x, y) || isPlaza(x, y)) header.append(cityLotPicture(plot));
  if (isShop(x, y)) {
    const text = 'Trade in $KORL for city coins. Your $KORL is burned forever.';
    return showDoor(card, text, '🔥 Open the AVAX Shop', 'shop');
  }
  if (isPlaza(x, y)) return showSquare(card, blockOf(x, y));
  if (tile || isForSale(plot)) header.append(lotPicture(tile));
  if (tile) showOwned(card, tile);
  else if (isForSale(plot)) showFreeLand(card, plot);
  else if (isReserved(x, y)) card.append(el('p', null, 'The city keeps this plot for itself.'));
  else card.append(el('p', null, 'This land belongs to the whole city and is never sold.'));
}

function isForSale({ x, y }: Plot) {
  return isLand(x, y) && !isReserved(x, y);
}

function nameOf({ x, y }: Plot, tile: PlotTile | null) {
  if (isShop(x, y)) return 'AVAX Shop';
  if (isCanal(x, y)) return 'Korl River';
  if (isRail(x, y)) return 'Railway';
  if (isRoad(x, y)) return 'Road';
  const block = blockOf(x, y);
  if (isPlaza(x, y)) return block === DT ? 'Wall Street · NYSE' : `${ZEZO.dist[block]?.name} HQ`;
  if (tile) return tile.item ? itemOf(tile.item).name : 'Empty plot';
  return isForSale({ x, y }) ? 'Free land' : zoneXY(x, y) === 'airport' ? 'Korl Zezo Airport' : 'City land';
}

function placeOf({ x, y }: Plot) {
  const block = blockOf(x, y);
  if (block === DT) return `Downtown (+${percent(zoneRent.downtown)} rent)`;
  const district = ZEZO.dist[block];
  return district ? `${district.name} district` : 'Open block';
}

function showSquare(card: HTMLElement, block: number) {
  if (block === DT) {
    const text =
      'Ring the opening bell every day, see what every game earned you and who is winning this week.';
    return showDoor(card, text, '🔔 Enter Wall Street', 'nyse');
  }
  const district = ZEZO.dist[block];
  if (!district) return;
  card.append(el('p', null, `Clan HQ level ${district.hq_level} · ${coins(district.hq)} contributed`));
}

/** Shows the way into a building of the city, as soon as its screen is available. */
function showDoor(card: HTMLElement, text: string, button: string, key: string) {
  card.append(el('p', null, V3P[key] ? text : 'The doors of this house are still closed.'));
  if (V3P[key]) v3Btn(buttonRow(card), button, () => showScreen(key));
}

/** Shows the card after a tap. Not on the player's empty plots, as they may be choosing a building. */
function scrollIntoView({ x, y }: Plot) {
  const tile = tileAt(x, y);
  if (v3Mine(tile) && !tile?.item) return;
  scrollToCard();
}
