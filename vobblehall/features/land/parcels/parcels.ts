import type { MeRecord } from '../../../../records/city.ts';
import { parcelDiscount } from '../../../../records/land/land-price.ts';
import { whyNotBuy } from '../../../../records/land/land-sale.ts';
import { sbKey } from '../../../../records/plots.ts';
import { percent } from '../../../../records/text.ts';
import { rpc } from '../../../core/backend.ts';
import { confetti } from '../../../core/confetti.ts';
import { closeOverlaysFirst } from '../../../core/notices.ts';
import { verified } from '../../../core/player.ts';
import { landBuyer, whyNotHere } from '../../../map/plots/land-for-sale.ts';
import { tileCard } from '../../../map/showing.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { zezoFocus } from '../../../map/view/camera.ts';
import { coins } from '../../../panel/coins.ts';
import { disableFor } from '../../../panel/disabled-button.ts';
import { placeChecker } from '../../../panel/where-pressed.ts';
import { $, el } from '../../../shared/elements.ts';
import { onRoad } from '../building-rules.ts';
import { chooseBuilding, refreshCard } from '../card.ts';
import { confirmNewPrice } from '../confirm-new-price.ts';
import { findNextPlot } from '../new-land/first-land.ts';
import { closest } from '../new-land/next-plot.ts';
import { whyNotPay } from '../new-land/paying.ts';
import { askAboutParcel, markParcel, markWhilePointed } from './parcel-mark.ts';
import { isFree, offsetsIn, type Parcel, parcelAt, parcelPlots } from './parcel-plots.ts';

interface Quote {
  ok: boolean;
  approx: number;
  /** What its plots would cost one by one. */
  one_by_one: number;
}

/** The name of each parcel, by its side. */
const NAMES = new Map([
  [2, '2×2 parcel'],
  [3, '3×3 parcel'],
  [4, '4×4 parcel'],
  [7, '7×7 block'],
  [15, 'Whole superblock'],
]);

/** The price of each parcel, or "…" while it is requested. */
const PARC = new Map<string, Quote | '…'>();

/** Offers larger parcels on the card of free land. */
export function install() {
  CERR.bad_size = 'Pick a parcel from 2×2 up to a whole superblock (15×15).';
  tileCard.after('parcels', () => {
    const { me, sel, world } = ZEZO;
    const card = $('ctile');
    if (world || !card || !sel || !me || !verified() || !isFree(sel.x, sel.y) || whyNotHere(sel)) return;
    const parcels = parcelsAround(sel);
    if (parcels.length) show(card, sel, parcels);
  });
}

/** Returns all parcels around a plot that the player can buy. */
export function parcelsAround(plot: Plot) {
  return [...parcelDiscount.keys()].flatMap((n) => {
    const parcel = n < 15 || sbKey(plot.x, plot.y) !== null ? parcelAt(plot, n) : undefined;
    return parcel && isOffered(parcel) ? parcel : [];
  });
}

/** Squares that require a higher level are shown as a goal. */
function isOffered(parcel: Parcel) {
  const plots = parcelPlots(parcel).map(([dx, dy]) => ({ x: parcel.x + dx, y: parcel.y + dy }));
  const refusal = whyNotBuy(plots, landBuyer());
  return !refusal || refusal === 'max_tiles';
}

/** Returns a link to land for a building with `n` plots along each side. Also works in windows above the map. */
export function findLandAction(n: number, suits: (plot: Plot) => boolean = () => true) {
  const isRight = (plot: Plot) => {
    const parcel = onRoad(plot.x, plot.y) && suits(plot) && parcelAt(plot, n);
    return parcel ? parcelPlots(parcel).length === n * n && isOffered(parcel) : false;
  };
  const find = () => {
    const plot = closest(isRight);
    return plot && isRight(plot) ? plot : undefined;
  };
  return closeOverlaysFirst({ text: 'Show me', press: () => findNextPlot('biz', find) });
}

function keyOf({ x, y, n }: Parcel) {
  return [x, y, n, ZEZO.me?.tiles].join();
}

function show(card: HTMLElement, plot: Plot, parcels: Parcel[]) {
  fetchPrices(plot, parcels);
  const text =
    'Build a whole neighbourhood: buy a parcel at once, cheaper per plot. Lay your own streets on it (roads are free): every home and business must touch a road.';
  const list = el('div', 'cparcels');
  for (const parcel of parcels) {
    const quote = PARC.get(keyOf(parcel));
    if (quote === '…' || !quote) list.append(parcelButton(parcel));
    else if (quote.ok) list.append(parcelButton(parcel, quote));
  }
  if (list.childElementCount) card.append(el('p', null, text), list);
}

/**
 * Requests all missing prices, and rebuilds the card once, so that it doesn't keep changing under the player's finger.
 */
async function fetchPrices(plot: Plot, parcels: Parcel[]) {
  const missing = parcels.filter((parcel) => !PARC.has(keyOf(parcel)));
  const answers = missing.map(async (parcel) => {
    const { x, y, n } = parcel;
    const key = keyOf(parcel);
    PARC.set(key, '…');
    const args = { p_x: x, p_y: y, p_size: n };
    const quote = await rpc('empire_parcel_price', args).catch(() => null);
    if (quote) PARC.set(key, quote);
    else PARC.delete(key);
    return quote;
  });
  if ((await Promise.all(answers)).some(Boolean)) refreshCard(plot);
}

/** Whether the player's level allows this much more land. */
export function hasRoomFor(parcel: Parcel, { max_tiles: most, tiles }: MeRecord) {
  return parcelPlots(parcel).length <= most - tiles;
}

function parcelButton(parcel: Parcel, quote?: Quote) {
  const name = NAMES.get(parcel.n);
  const plots = parcelPlots(parcel).length;
  const { me } = ZEZO;
  const hasRoom = me !== null && hasRoomFor(parcel, me);
  const button = el('button');
  button.type = 'button';
  const price = quote?.approx;
  const cost = el('em', null, price === undefined ? '…' : `~${coins(price)}`);
  const saving = el('small', null, `−${percent(parcelDiscount.get(parcel.n) ?? 0)}`);
  // Each further plot is dearer, so the parcel's price alone would look like a bad deal.
  if (quote) saving.append(' · ', el('span', null, `${coins(quote.one_by_one)} one by one`));
  button.append(pictureOf(parcel), el('b', null, `${name} (${plots})`), saving, cost);
  if (!hasRoom) button.append(el('small', 'wide', `🔒 Level up: ${plots} plots`));
  button.title = hasRoom ? `${plots} plots` : `You need room for ${plots} plots (level up for more)`;
  markWhilePointed(button, parcel);
  button.onclick = () => buy(parcel, `${name} (${plots} plots)`, price ?? 0, button);
  button.disabled = price === undefined || !hasRoom;
  if (price !== undefined) disableFor(button, whyNotPay(price));
  return button;
}

/** Opens the catalogue afterwards, unless the player has gone elsewhere. */
async function buy(parcel: Parcel, name: string, price: number, button: HTMLButtonElement) {
  const isHere = placeChecker();
  showParcel(parcel);
  const title = `Buy this ${name.charAt(0).toLowerCase()}${name.slice(1)} for about ${coins(price)}?`;
  const success = (answer: { plots: number; price: number }) =>
    `🏡 ${answer.plots} plots bought for ${coins(answer.price)}`;
  const { x, y, n } = parcel;
  const place = { p_x: x, p_y: y, p_size: n };
  const order = { ...place, p_price: price };
  const atNewPrice = confirmNewPrice(order, async () => (await rpc('empire_parcel_price', place)).approx);
  const isSure = await askAboutParcel(parcel, { title, yes: 'Buy' });
  const isBought = isSure && (await zezoAct('empire_buy_parcel', order, success, button, atNewPrice));
  if (isSure) PARC.clear();
  markParcel(null);
  if (!isBought) return;
  confetti();
  if (isHere()) chooseBuilding();
}

function showParcel({ x, y, n }: Parcel) {
  ZEZO.zoom = Math.min(ZEZO.zoom, 5 / n);
  zezoFocus(x + (n - 1) / 2, y + (n - 1) / 2);
}

function pictureOf({ n }: Parcel) {
  const picture = el('canvas');
  picture.width = 88;
  picture.height = 48;
  const pen = picture.getContext('2d');
  pen?.setTransform(43 / n, 22 / n, -43 / n, 22 / n, 44, 2);
  for (const [x, y] of offsetsIn(n)) {
    if (!pen) break;
    pen.fillStyle = (x + y) % 2 ? '#69a84f' : '#7fbb5f';
    pen.fillRect(x, y, 0.94, 0.94);
  }
  return picture;
}
