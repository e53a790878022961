import type { ArcadeMe } from '../../../../records/leisure/arcade.ts';
import { raceRules } from '../../../../records/leisure/races.ts';
import { verified } from '../../../core/player.ts';
import { v3Btn, v3Head } from '../../../panel/kit.ts';
import { kv } from '../../../panel/label-row.ts';
import { showScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { counted } from '../../../shared/format.ts';
import { askToJoin } from '../../land/join.ts';
import { sceneCard } from '../scene-card.ts';
import { race, startingGrid } from './race-window.ts';
import { drawRace } from './street.ts';
import { withToday } from './today.ts';

const RULES = `Pay an entry fee in coins. 1st place wins 2.8×, 2nd gets your fee back, 3rd gets 0.2×. Faster cars win more often. ${raceRules.aDay} races a day.`;

/** World pixels on each side of the middle, so that all four cars are visible. */
const ALL_CARS = 112;

export function screen(body: HTMLElement) {
  v3Head(body, '🏎️ Street races', 'Race your best car against three rivals');
  if (!verified()) return askToJoin(body, 'The others are revving already. Sign in to race them.');
  withToday(body, 'race', (place, today) => {
    place.append(el('p', 'cnote', RULES));
    kv(place, 'Your car', today.car?.name ?? '— buy one in the Cars tab');
    kv(place, 'Races today', `${today.races} / ${raceRules.aDay}`);
    place.append(raceCard(today));
    v3Btn(place, '🚗 My cars', () => showScreen('cars'), 'ghost');
  });
}

export function raceCard({ car, races }: ArcadeMe) {
  const left = raceRules.aDay - races;
  const line = car ? `${car.name} · ${counted(left, 'race')} left today` : 'You need a car for this';
  const cars = startingGrid(car?.code ?? 'hatch');
  const card = sceneCard('🏎️ Street races', line, (surface, size) =>
    drawRace(surface, size, cars, -0.3, ALL_CARS),
  );
  if (car) v3Btn(card, 'Race', () => race(car.code), 'ghost').disabled = left <= 0;
  else v3Btn(card, 'See cars', () => showScreen('cars'), 'ghost');
  return card;
}
