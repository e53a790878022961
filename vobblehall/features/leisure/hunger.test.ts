/*
 * Checks the text and the colour class for meals from a few hours to 15 days ago, including the
 * exact limit of 7 days, which already counts as hungry.
 */
import { expect, test, vi } from 'vitest';
import type { FoodMe } from '../../../records/leisure/food.ts';
import { fHunger } from './hunger.ts';

const NOW = Date.parse('2026-05-20T12:00:00Z');
const ago = (days: number) => new Date(NOW - days * 86_400_000).toISOString();
const food = { pantry: {}, gear: [], cooldown: 10, next_cast: null, has_shop: false, korl_coins: null };

test.each([
  [0.2, 1, '', '🍽️ Fed · ate today'],
  [1.5, 1, '', '🍽️ Fed · ate 1 day ago'],
  [4.5, 1, '', '🍽️ Fed · ate 4 days ago'],
  [5.2, 1, 'warn', '🙂 Getting hungry · eat within 2 days'],
  [6.5, 1, 'warn', '🙂 Getting hungry · eat within 1 day'],
  [7, 0.9, 'bad', '😫 Hungry · rent −10% until you eat'],
  [15, 0.8, 'bad', '😫 Hungry · rent −20% until you eat'],
])('%s days after a meal', (days, mult, state, text) => {
  // Stops the clock at the moment from which `ago` counts, so the limits are met exactly.
  vi.setSystemTime(NOW);
  const me: FoodMe = { ...food, last_ate: ago(days), fed_until: null, mult };
  expect(fHunger(me)).toMatchObject({ state, text });
  // Half a day in the future, so the dish still works and its text replaces even the hungry one.
  expect(fHunger({ ...me, fed_until: ago(-0.5) }).text).toBe('😋 Well fed · +5% rent');
});
