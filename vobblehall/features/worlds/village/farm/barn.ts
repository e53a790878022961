import { v3Box, v3Btn } from '../../../../panel/kit.ts';
import { showScreen } from '../../../../panel/screens.ts';
import { el } from '../../../../shared/elements.ts';
import { fHave, foodCatalogue } from '../../../leisure/food.ts';
import { foodPicture, sellButton } from '../../../leisure/food-parts.ts';

const KINDS = new Set(['farm', 'goods', 'crop']);

export function showBarn(place: HTMLElement) {
  const box = v3Box(place, '🧺 Your barn', 'cpantry');
  const goods = foodCatalogue.foods.filter(({ code, kind }) => KINDS.has(kind) && fHave(code) > 0);
  if (!goods.length) box.append(el('p', null, 'Empty. Harvest your garden or collect from your animals.'));
  for (const food of goods) {
    const row = el('div', 'cgood');
    row.append(foodPicture(food, fHave(food.code)), el('b', null, food.name));
    sellButton(row, food);
    box.append(row);
  }
  v3Btn(box, '🍳 Cook with it', () => showScreen('food'), 'ghost');
}
