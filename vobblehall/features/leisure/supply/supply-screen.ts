import '../../../../page/look/leisure/everyday.css';
import type { PlotTile } from '../../../../records/city.ts';
import { paidToSupplier, SUPPLY_FEE, type SupplyDeal } from '../../../../records/leisure/supply.ts';
import { verified } from '../../../core/player.ts';
import { ZEZO } from '../../../map/state.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Btn, v3Head } from '../../../panel/kit.ts';
import { refreshScreen, showScreen } from '../../../panel/screens.ts';
import type { Loadable } from '../../../panel/updatable-parts.ts';
import { el } from '../../../shared/elements.ts';
import { isFixed, itemOf } from '../../land/building-rules.ts';
import { isSelected } from '../../land/card.ts';
import { showSignInPrompt } from '../../land/join.ts';
import { whyNotPay } from '../../land/new-land/paying.ts';
import { showPlot } from '../../land/show-plot.ts';
import { FOOD, fHave, isFoodKnown, loadFood } from '../food.ts';
import { foodPicture, withFood } from '../food-parts.ts';
import { act, DEALS, deliver, foodOf, maxDelivery, readDeals } from './deals.ts';
import { orderForm, ownRestaurants } from './order-form.ts';

export { install } from './deals.ts';

const RULES = `Restaurant owners post what they want to buy, how much per day and the price. Suppliers deliver from their pantry straight onto the menu and get paid (${SUPPLY_FEE}% fee). Both earn: the restaurant sells it to customers at a markup.`;

const CACHED_DEALS: Loadable<unknown> = {
  now: () => isFoodKnown() && DEALS.d && [FOOD.d, DEALS.d],
  read: () => Promise.all([loadFood(), readDeals()]),
  failure: 'The orders of the restaurants could not be read.',
};

export function screen(body: HTMLElement) {
  v3Head(body, '📦 Supply deals', 'Restaurants buy food from suppliers every day');
  withFood(body, fill, () => refreshScreen('supply'), CACHED_DEALS);
}

/** Players who come from the card of their own restaurant see their own orders first. */
function fill(place: HTMLElement) {
  place.append(el('p', null, RULES));
  if (!verified()) showSignInPrompt(place, 'Restaurants want to know who brings the food. Sign in first.');
  const restaurants = ownRestaurants().filter((tile) => !isFixed(tile));
  const own = ownDeals(restaurants);
  const selling = [el('h4', 'cqh', 'Open deals'), ...openDeals(DEALS.d?.filter(({ mine }) => !mine) ?? [])];
  const buying = own.length ? [el('h4', 'cqh', 'Your deals'), ...own] : [];
  place.append(...(restaurants.some(isSelected) ? [...buying, ...selling] : [...selling, ...buying]));
}

function ownDeals(restaurants: PlotTile[]) {
  const deals = DEALS.d?.filter(({ mine }) => mine) ?? [];
  return [...deals.map(ownRow), ...(restaurants.length ? [orderForm(restaurants)] : [])];
}

/** Starts with orders that the player can deliver now. */
function openDeals(deals: SupplyDeal[]) {
  if (!deals.length) return [el('p', 'cnone', 'No deals right now.')];
  const now = deals.filter((deal) => maxDelivery(deal) > 0);
  const later = deals.filter((deal) => !now.includes(deal) && deal.left);
  const done = deals.filter(({ left }) => !left);
  const rows = [...now, ...later, ...done].map((deal, index) => openRow(deal, index === 0 && now.length > 0));
  if (now.length || !verified()) return rows;
  const hint = el('div', 'crow');
  v3Btn(hint, '🎣 Catch some fish', () => showScreen('fish'));
  v3Btn(hint, '🍳 Cook something', () => showScreen('food'), 'ghost');
  return [hint, ...rows];
}

function openRow(deal: SupplyDeal, isNext: boolean) {
  const { code, owner, left, daily } = deal;
  const name = el('small', null, owner);
  name.translate = false;
  const have = fHave(code);
  const row = dealRow(
    deal,
    name,
    el('small', null, `${left} of ${daily} left today`),
    el('small', have ? 'up' : null, `You have ${have}`),
  );
  const button = v3Btn(row, 'Deliver', (pressed) => deliver(deal, pressed), isNext ? undefined : 'ghost');
  button.disabled = !verified() || !maxDelivery(deal);
  return row;
}

function ownRow(deal: SupplyDeal) {
  const { id, x, y, price, left, daily } = deal;
  const item = ZEZO.map[`${x},${y}`]?.item ?? '';
  const lines = [el('small', null, `${itemOf(item).name} · ${left} of ${daily} left today`)];
  if (whyNotPay(price)) lines.push(el('small', 'dn', 'You have too few coins: nobody can deliver.'));
  const row = dealRow(deal, ...lines);
  const stop = (button: HTMLButtonElement) =>
    act('empire_supply_cancel', { p_id: id }, 'Deal stopped', button);
  v3Btn(row, 'Stop deal', stop, 'ghost');
  return row;
}

function dealRow(deal: SupplyDeal, ...lines: HTMLElement[]) {
  const food = foodOf(deal);
  const each = deal.mine ? deal.price : paidToSupplier(deal.price);
  const row = el('section', 'cbox cjob csupply');
  const look = el('button', 'cpic');
  look.type = 'button';
  look.title = 'Show the restaurant on the map';
  look.append(...foodPicture(food).childNodes);
  look.onclick = () => showPlot(deal);
  const words = el('div');
  words.append(el('b', null, `${food.name} · ${coins(each)} each`), ...lines);
  row.append(look, words);
  return row;
}
