/*
 * Builds the street race page. Players who are not verified see a sign-in prompt instead; for the
 * others fill lists the rules, the car and the day's count, and then adds the race box, brought up
 * to date with the same data.
 */
import type { ArcadeMe } from '../../../../records/leisure/arcade.ts';
import { raceRules } from '../../../../records/leisure/races.ts';
import { verified } from '../../../core/player.ts';
import { v3Btn, v3Head } from '../../../panel/kit.ts';
import { kv } from '../../../panel/label-row.ts';
import { showScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { showSignInPrompt } from '../../land/join.ts';
import { gameOf } from './game-box.ts';
import { streetRace } from './street-race.ts';
import { withToday } from './today.ts';

/**
 * The pays for first and third place come from the rules, but the words for second place are fixed
 * and must be kept in step by hand.
 */
const RULES = `Pay an entry fee in coins. 1st place wins ${raceRules.pays[0]}×, 2nd gets your fee back, 3rd gets ${raceRules.pays[2]}×. Faster cars win more often. ${raceRules.aDay} races a day.`;

export function screen(body: HTMLElement) {
  v3Head(body, '🏎️ Street races', 'Race your best car against three rivals');
  if (!verified()) return showSignInPrompt(body, 'The others are revving already. Sign in to race them.');
  withToday(body, 'race', fill);
}

function fill(place: HTMLElement, today: ArcadeMe) {
  place.append(el('p', 'cnote', RULES));
  kv(place, 'Your car', today.car?.name ?? '— buy one in the Cars tab');
  kv(place, 'Races today', `${today.races} / ${raceRules.aDay}`);
  const { box, refresh } = gameOf('race', streetRace);
  // gameOf is asked under a fixed key without the day, so today's data has to be passed in on
  // every fill.
  refresh(today);
  place.append(box);
  v3Btn(place, '🚗 My cars', () => showScreen('cars'), 'ghost');
}
