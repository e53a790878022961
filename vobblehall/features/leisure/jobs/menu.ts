import { menuRules, paidByGuests } from '../../../../records/leisure/menus.ts';
import { rpc } from '../../../core/backend.ts';
import { toast } from '../../../core/message.ts';
import { tileCard } from '../../../map/showing.ts';
import type { Plot } from '../../../map/state.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { coins } from '../../../panel/coins.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { placeChecker } from '../../../panel/where-pressed.ts';
import { askChoice, askNumber } from '../../../shared/ask.ts';
import { FOOD, fHave, foodToEat, loadFood } from '../food.ts';
import { reloadSoon, STREETS } from '../streets/street-data.ts';

export function servesFood(item: string) {
  return menuRules.servedAt.includes(item);
}

/** The number of dishes on a shop's menu, as last loaded for the map. */
export function dishesLeft({ x, y }: Plot) {
  return STREETS.menus.find(([column, row]) => column === x && row === y)?.[2] ?? 0;
}

export async function stock({ x, y }: Plot, button: HTMLButtonElement) {
  const isHere = placeChecker();
  button.disabled = true;
  const loaded = await Promise.all([rpc('empire_menu_of', { p_x: x, p_y: y }), loadFood()]).catch(cErr);
  button.disabled = false;
  if (typeof loaded === 'string') return toast(loaded);
  if (!isHere()) return;
  const room = loaded[0].reduce((left, { qty }) => left - qty, menuRules.most);
  if (room <= 0) return refuse('menu_full');
  const have = foodToEat();
  if (!have.length) {
    return toast('Your pantry is empty: fish, farm or buy food first.');
  }
  const choices = have.map((food) => ({
    value: food,
    title: `${food.icon} ${food.name}`,
    text: `${fHave(food.code)} left · customers pay ${coins(paidByGuests(food.sell))}`,
  }));
  const food = await askChoice({ title: 'Which food goes on the menu?' }, choices);
  if (!food) return;
  const most = Math.min(fHave(food.code), room);
  const count = await askNumber({
    title: `How many ${food.name}?`,
    text: `Customers pay ${coins(paidByGuests(food.sell))} each (${menuRules.guestsAnHour} an hour).`,
    value: most,
    most,
    yes: 'Put on the menu',
  });
  if (!count) return;
  const order = { p_x: x, p_y: y, p_code: food.code, p_qty: count };
  if (!(await zezoAct('empire_menu_add', order, '🍽️ On the menu! Customers are coming.'))) return;
  FOOD.at = 0;
  reloadSoon();
  STREETS.menus = [
    ...STREETS.menus.filter(([column, row]) => column !== x || row !== y),
    [x, y, dishesLeft({ x, y }) + count],
  ];
  tileCard();
  refreshScreen('jobs');
}
