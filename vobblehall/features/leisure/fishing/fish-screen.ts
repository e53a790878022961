import { castCooldowns } from '../../../../records/leisure/fishing.ts';
import { verified } from '../../../core/player.ts';
import { disableFor } from '../../../panel/disabled-button.ts';
import { everySecond } from '../../../panel/each-second.ts';
import { barOf, v3Btn, v3Head } from '../../../panel/kit.ts';
import { kv } from '../../../panel/label-row.ts';
import { refreshScreen, showScreen } from '../../../panel/screens.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { el } from '../../../shared/elements.ts';
import { dur } from '../../../shared/format.ts';
import { showSignInPrompt } from '../../land/join.ts';
import { FOOD } from '../food.ts';
import { withFood } from '../food-parts.ts';
import { sceneCard } from '../scene-card.ts';
import { cast } from './cast.ts';
import { FSPOT, type Water } from './spots.ts';
import { drawWater } from './water.ts';

export function screen(body: HTMLElement) {
  v3Head(body, '🎣 Fishing', 'Catch fish to eat, cook or sell');
  if (!verified()) return showSignInPrompt(body, 'Every angler of the city has a pantry. Sign in for yours.');
  withFood(body, fill, () => refreshScreen('fish'));
}

/** Milliseconds until the next cast. */
function restLeft() {
  return Math.max(0, Date.parse(FOOD.d?.next_cast ?? '') - cityNow() || 0);
}

function fill(place: HTMLElement) {
  place.append(rodBox(), el('h4', 'cqh', 'Pick a spot'));
  for (const water of Object.keys(FSPOT) as Water[]) place.append(spotCard(water));
  const row = el('div', 'crow');
  v3Btn(row, '💎 $KORL gear', () => showScreen('gear'), 'ghost');
  v3Btn(row, '🍽️ Pantry', () => showScreen('food'), 'ghost');
  const text =
    'Wait for the bobber to dip, then reel in fast. Better rods and the fishing boat are in the $KORL gear shop.';
  place.append(el('p', 'cnote', text), row);
}

function rodBox() {
  const { cooldown = 0, gear = [] } = FOOD.d ?? {};
  const rod = gear.includes('rod_gold') ? 'Golden' : gear.includes('rod_carbon') ? 'Carbon' : 'Basic';
  const box = el('section', 'cbox crod');
  const state = el('b');
  const bar = el('div');
  const reason = cooldown === castCooldowns.tired ? ` after ${castCooldowns.tiredAfter} fish a day` : '';
  kv(box, 'Rod', `${rod} rod · every ${cooldown} min${reason}`);
  kv(box, 'Boat', gear.includes('boat_fish') ? '✅ Fishing boat' : '—');
  box.append(state, bar);
  let wasReady = restLeft() === 0;
  everySecond(box, () => {
    const left = restLeft();
    state.textContent = left ? `⏳ Next cast in ${dur(left / 1000)}` : '✅ Ready to cast';
    bar.replaceChildren(barOf(cooldown * 60_000 - left, cooldown * 60_000));
    if (!left && !wasReady) refreshScreen('fish');
    wasReady = !left;
  });
  return box;
}

function spotCard(water: Water) {
  const { icon, name, line } = FSPOT[water];
  const card = sceneCard(`${icon} ${name}`, line, (surface, size) =>
    drawWater(surface, size, water, performance.now() / 1000),
  );
  if (water === 'deep' && !FOOD.d?.gear.includes('boat_fish'))
    v3Btn(card, '🔒 Boat', () => showScreen('gear'), 'ghost');
  else
    disableFor(
      v3Btn(card, 'Cast', () => cast(water)),
      restLeft() > 0 && 'fish_wait',
    );
  return card;
}
