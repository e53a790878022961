import { type Food, hungerRules, isEdible } from '../../../records/leisure/food.ts';
import { percent } from '../../../records/text.ts';
import { HOUR } from '../../../records/time.ts';
import { confetti } from '../../core/confetti.ts';
import { toast } from '../../core/message.ts';
import { sfx } from '../../core/sounds.ts';
import { cgGo } from '../../map/showing.ts';
import { coins } from '../../panel/coins.ts';
import { isSecondPress } from '../../panel/double-press.ts';
import { v3Box, v3Btn, v3Head } from '../../panel/kit.ts';
import { rise } from '../../panel/rise.ts';
import { refreshScreen, showScreen } from '../../panel/screens.ts';
import { updateFilled } from '../../panel/updatable-parts.ts';
import { cityNow } from '../../shared/city-clock.ts';
import { el } from '../../shared/elements.ts';
import { exchange, FOOD, fHave, foodCatalogue, hasAll } from './food.ts';
import { askToSell, foodPicture, needChips, restButton, withFood } from './food-parts.ts';
import { hungerStrip } from './hunger.ts';
import { tap } from './taps.ts';

const RULES = `Eat at least once a week. After a week without food your rent drops ${percent(hungerRules.aWeek)}, and another ${percent(hungerRules.aWeek)} every week after that. One bite resets it. A cooked dish also gives +${percent(hungerRules.dish)} rent for ${hungerRules.dishHours} hours.`;

const DISH_VALUE = 'A dish is worth more than its ingredients.';
/** Shown before players buy missing ingredients. */
const BOUGHT_FOOD_NOTE = 'Bought food costs more than a dish brings: cook that to eat.';

export function screen(body: HTMLElement) {
  v3Head(body, '🍽️ Pantry & kitchen', 'Eat, cook and sell your food');
  withFood(body, fill, () => refreshScreen('food'));
}

function fill(place: HTMLElement) {
  if (FOOD.d) place.append(hungerStrip(FOOD.d, false));
  place.append(el('p', 'cnote', RULES));
  showPantry(place);
  const dishes = foodCatalogue.foods.filter(({ kind }) => kind === 'dish');
  place.append(
    el('h4', 'cqh', '👩‍🍳 Kitchen'),
    el('p', 'cnote', `${DISH_VALUE} ${BOUGHT_FOOD_NOTE}`),
    ...dishes.map(dishCard),
  );
  const row = el('div', 'crow');
  v3Btn(row, '🎣 Go fishing', () => showScreen('fish'), 'ghost');
  v3Btn(row, '🏪 Market Hall', () => showScreen('hall2'), 'ghost');
  v3Btn(row, '🏡 The Village', () => cgGo('village'), 'ghost');
  place.append(row);
}

function dishCard(dish: Food) {
  const recipe = dish.recipe ?? {};
  const have = fHave(dish.code);
  const card = el('section', 'cbox cdish');
  const words = el('div');
  words.append(el('b', null, `${dish.name} · ${coins(dish.sell)}`), needChips(recipe));
  const row = el('div', 'crow');
  const isReady = hasAll(recipe);
  const button = v3Btn(row, '🍳 Cook', (pressed) => cook(pressed, dish), isReady ? undefined : 'ghost');
  button.disabled = !isReady;
  if (!isReady) restButton(row, recipe);
  if (have) eatButton(row, dish);
  card.append(foodPicture(dish, have), words, row);
  return card;
}

function cook(button: HTMLElement, { code, icon, name, recipe }: Food) {
  if (!exchange({ takes: recipe ?? {}, gives: { [code]: 1 } })) return;
  void tap('empire_cook', { p_dish: code, p_n: 1 });
  sfx('cash');
  rise(button, `+1 ${icon}`);
  toast(`👩‍🍳 ${name} is ready!`);
  updateFilled();
}

function eatButton(row: HTMLElement, food: Food) {
  v3Btn(row, 'Eat', (button) => eat(button, food), 'ghost');
}

function eat(button: HTMLElement, { code, icon, kind }: Food) {
  // Ignores a double click, as one bite is enough.
  if (isSecondPress() || !exchange({ takes: { [code]: 1 } })) return;
  void tap('empire_eat', { p_code: code });
  const isDish = kind === 'dish';
  const now = cityNow();
  if (FOOD.d) Object.assign(FOOD.d, { last_ate: new Date(now).toISOString(), mult: 1 });
  if (FOOD.d && isDish) FOOD.d.fed_until = new Date(now + hungerRules.dishHours * HOUR).toISOString();
  if (isDish) confetti();
  sfx('cash');
  rise(button, icon);
  toast(
    isDish
      ? `😋 Delicious! +${percent(hungerRules.dish)} rent for ${hungerRules.dishHours} hours.`
      : '🍽️ Yum! Your hunger is gone.',
  );
  updateFilled();
}

function showPantry(place: HTMLElement) {
  const owned = foodCatalogue.foods.filter(({ code }) => fHave(code) > 0);
  const box = v3Box(place, '🧺 Your pantry', 'cpantry');
  if (!owned.length)
    box.append(
      el('p', null, 'Empty. Go fishing, grow vegetables in the Village or buy food at the Market Hall.'),
    );
  for (const food of owned) {
    const row = el('div', 'cgood');
    const words = el('div');
    const sells = food.sell ? `Market Hall pays ${coins(food.sell)}` : '';
    const use = isEdible(food) ? sells : 'For your garden';
    words.append(el('b', null, `${food.name} ×${fHave(food.code)}`), el('small', null, use));
    row.append(foodPicture(food), words);
    if (isEdible(food)) eatButton(row, food);
    if (food.sell) v3Btn(row, 'Sell', (button) => askToSell(button, food), 'ghost');
    box.append(row);
  }
}
