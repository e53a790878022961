import '../../../page/look/leisure/food.css';
import type { Food, Foods } from '../../../records/leisure/food.ts';
import { sfx } from '../../core/sounds.ts';
import { coins } from '../../panel/coins.ts';
import { v3Btn } from '../../panel/kit.ts';
import { rise } from '../../panel/rise.ts';
import { fillUpdatable, fillWhenLoaded, type Loadable, updateFilled } from '../../panel/updatable-parts.ts';
import { askNumber } from '../../shared/ask.ts';
import { el } from '../../shared/elements.ts';
import { FOOD, fHave, foodCatalogue, isFoodKnown, loadFood, loadStalls, STALLS } from './food.ts';
import { buyFood, sellFood, shoppingFor } from './shopping.ts';

const FOOD_AND_STALLS: Loadable<unknown> = {
  now: () => isFoodKnown() && STALLS.d && [FOOD.d, STALLS.d],
  read: () => Promise.all([loadFood(), loadStalls()]),
  failure: 'The pantry could not be opened.',
};

/** Adds an element for food, and rebuilds it after each tap. */
export function withFood(
  body: HTMLElement,
  fill: (place: HTMLElement) => void,
  refresh: () => void,
  data: Loadable<unknown> = FOOD_AND_STALLS,
) {
  const place = el('div', 'cfood');
  body.append(place);
  fillWhenLoaded(place, data, () => fillUpdatable(place, fill), refresh);
}

export function foodPicture({ icon }: Pick<Food, 'icon'>, count = 0) {
  const picture = el('span', 'cpic', icon);
  if (count) picture.append(el('em', null, `×${count}`));
  return picture;
}

export function needChips(need: Foods) {
  const chips = el('span', 'ctakes');
  for (const [code, count] of Object.entries(need)) {
    const food = foodCatalogue.byCode.get(code);
    const have = Math.min(count, fHave(code));
    const chip = el('span', have < count ? 'dn' : 'up', `${food?.icon ?? code} ${have}/${count}`);
    chip.title = food?.name ?? code;
    chips.append(chip);
  }
  return chips;
}

/** Buys all missing ingredients at once, or tells that they are sold out. */
export function restButton(row: HTMLElement, need: Foods) {
  const list = shoppingFor(need);
  if (!list) return row.append(el('small', null, 'Sold out at the moment. Ask again later.'));
  const isBegun = Object.keys(need).some((code) => fHave(code) > 0);
  v3Btn(
    row,
    `🧺 Buy ${isBegun ? 'the rest' : 'it all'} · ${coins(list.cost)}`,
    (button) => {
      if (!buyFood(...list.purchases)) return;
      sfx('cash');
      rise(button, `−${coins(list.cost)}`);
      updateFilled();
    },
    'ghost',
  );
}

/** Sells one piece per tap at the city's counter. */
export function sellButton(row: HTMLElement, { code, sell }: Food) {
  if (!sell) return;
  v3Btn(row, `Sell ${coins(sell)}`, (button) => sellNow(button, code, 1), 'ghost');
}

export function sellNow(from: Element, code: string, count: number) {
  const earned = sellFood(code, count);
  if (!earned) return;
  sfx('cash');
  rise(from, `+${coins(earned)}`);
  updateFilled();
}

/** Asks how many pieces to sell at the city's counter. */
export async function askToSell(button: HTMLElement, { code, name, sell }: Food) {
  const most = fHave(code);
  const count = await askNumber({
    title: `How many ${name} do you sell to the Market Hall?`,
    text: `${coins(sell)} each`,
    value: most,
    most,
    yes: 'Sell',
  });
  if (count) sellNow(button, code, count);
}
