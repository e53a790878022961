import type { PlotTile } from '../../../../records/city.ts';
import type { Food } from '../../../../records/leisure/food.ts';
import { menuRules, paidByGuests } from '../../../../records/leisure/menus.ts';
import { canBeOrdered } from '../../../../records/leisure/supply.ts';
import { v3Mine } from '../../../map/plots/identity.ts';
import { ZEZO } from '../../../map/state.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { askNumber } from '../../../shared/ask.ts';
import { el } from '../../../shared/elements.ts';
import { itemOf } from '../../land/building-rules.ts';
import { isSelected } from '../../land/card.ts';
import { foodCatalogue } from '../food.ts';
import { act } from './deals.ts';

/** The suggested price, as a multiple of the Market Hall's. */
const GOOD_PRICE = 1.15;

export function ownRestaurants() {
  return Object.values(ZEZO.map).filter(
    (tile) => v3Mine(tile) && menuRules.servedAt.includes(tile.item ?? ''),
  );
}

/** Preselects the restaurant that is selected on the map. */
export function orderForm(restaurants: PlotTile[]) {
  const form = el('section', 'cbox');
  const foods = foodCatalogue.foods.filter(canBeOrdered);
  const place = listOf(
    'Restaurant',
    restaurants,
    ({ x, y, item }) => new Option(`${itemOf(item ?? '').name} · ${x},${y}`, `${x},${y}`),
  );
  const food = listOf('Food', foods, ({ code, icon, name }) => new Option(`${icon} ${name}`, code));
  place.list.selectedIndex = Math.max(0, restaurants.findIndex(isSelected));
  form.append(place.label, food.label);
  v3Btn(form, 'Post deal', (button) => {
    const [shop, item] = [restaurants[place.list.selectedIndex], foods[food.list.selectedIndex]];
    return shop && item && post(shop, item, button);
  });
  return form;
}

function listOf<T>(name: string, entries: T[], optionOf: (entry: T) => HTMLOptionElement) {
  const label = el('label', 'cfield');
  const list = el('select');
  list.ariaLabel = name;
  list.append(...entries.map(optionOf));
  label.append(el('span', null, name), list);
  return { label, list };
}

async function post({ x, y }: PlotTile, { code, name, sell }: Food, button: HTMLButtonElement) {
  const most = paidByGuests(sell);
  const p_price = await askNumber({
    title: `Price you pay per ${name} (coins):`,
    text: `The Market Hall pays ${coins(sell)}, and your guests pay ${coins(most)}.`,
    value: Math.round(GOOD_PRICE * sell),
    most,
    yes: 'Next',
  });
  if (!p_price) return;
  const p_daily = await askNumber({
    title: 'How many per day?',
    text: `${24 * menuRules.guestsAnHour} guests a day come to a restaurant.`,
    value: 20,
    most: menuRules.most,
    yes: 'Post deal',
  });
  if (!p_daily) return;
  const deal = { p_x: x, p_y: y, p_code: code, p_price, p_daily };
  await act('empire_supply_post', deal, '📦 Deal posted', button);
}
