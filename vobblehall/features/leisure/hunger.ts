import { type FoodMe, hungerRules } from '../../../records/leisure/food.ts';
import { percent } from '../../../records/text.ts';
import { DAY } from '../../../records/time.ts';
import { v3Btn } from '../../panel/kit.ts';
import { buildWhenReleased } from '../../panel/press-guard.ts';
import { showScreen } from '../../panel/screens.ts';
import { cityNow } from '../../shared/city-clock.ts';
import { el } from '../../shared/elements.ts';
import { homePlaces } from '../home-screen/home.ts';
import { mayAppear } from '../home-screen/late-content.ts';
import { FOOD, fLoad } from './food.ts';

/** Days until the player is warned, and until the rent falls. */
const WARNING_AFTER = 5;
const HUNGRY_AFTER = hungerRules.daysFull;

/** The rent bonus of a cooked dish. A second dish adds nothing. */
export function dishBonus(food: Pick<FoodMe, 'fed_until'> | null) {
  return Date.parse(food?.fed_until ?? '') > cityNow() ? 0 : hungerRules.dish;
}

/** How hungry the player is, as text and as a class for the colour. */
export function fHunger(food: FoodMe) {
  const days = (cityNow() - Date.parse(food.last_ate)) / DAY;
  const state = days >= HUNGRY_AFTER ? 'bad' : days >= WARNING_AFTER ? 'warn' : '';
  return {
    days,
    state,
    text: dishBonus(food) ? lineOf(days, food.mult) : `😋 Well fed · +${percent(hungerRules.dish)} rent`,
  };
}

function lineOf(days: number, mult: number) {
  if (days < 1) return '🍽️ Fed · ate today';
  if (days < WARNING_AFTER) return `🍽️ Fed · ate ${daysText(Math.floor(days))} ago`;
  if (days < HUNGRY_AFTER)
    return `🙂 Getting hungry · eat within ${daysText(Math.max(1, Math.ceil(HUNGRY_AFTER - days)))}`;
  return `😫 Hungry · rent −${Math.round((1 - mult) * 100)}% until you eat`;
}

function daysText(count: number) {
  return count === 1 ? '1 day' : `${count} days`;
}

export function hungerStrip(food: FoodMe, withWay = true) {
  const { text, state } = fHunger(food);
  const strip = el('section', `chunger ${state}`);
  strip.append(el('b', null, text));
  if (withWay) v3Btn(strip, state ? 'Eat now' : 'Pantry', () => showScreen('food'), 'ghost');
  return strip;
}

/** Shows the player's hunger on Home: at the top if it matters, else further down. */
export function install() {
  homePlaces.hungry = (part) => showWhere(part, true);
  homePlaces.hunger = (part) => showWhere(part, false);
}

function showWhere(part: HTMLElement, isWarning: boolean) {
  const place = el('div', 'chere');
  part.append(place);
  const show = (food: FoodMe) => {
    if (Boolean(fHunger(food).state) === isWarning && mayAppear(isWarning ? 'hungry' : 'hunger'))
      place.replaceChildren(hungerStrip(food));
    else place.replaceChildren();
  };
  if (FOOD.d) show(FOOD.d);
  fLoad().then(
    (food) => buildWhenReleased(place, () => show(food)),
    () => {},
  );
}
