/** Simulates the land and the coins of the whole city while players join every day. */

import { SCARCE_LAND_SHARE } from '../../backend/city/economy/land.ts';
import { foundCity } from '../../backend/city/founding/city.ts';
import { land } from '../../records/land/land-sale.ts';

import { play, START_COINS } from './life.ts';
import { habits, type Player, sum } from './player.ts';

/** Plots that are owned on the first day. */
const NEIGHBOURS = foundCity(1).plots.length;

/** Half of all newcomers leave after two days, a quarter after two weeks. They keep what they own. */
const staying = [
  { share: 0.5, days: 2 },
  { share: 0.25, days: 14 },
  { share: 0.25, days: 90 },
];

function cityOn(players: Player[], joinADay: number, today: number) {
  let owned = 0;
  let created = 0;
  let spent = 0;
  for (const { habit, days } of players) {
    for (const group of staying) {
      const people = joinADay * habit.share * group.share;
      for (let age = 1; age <= today; age++) {
        const last = days[Math.min(age, group.days) - 1];
        if (!last) continue;
        owned += people * last.plots;
        if (age > group.days) continue;
        const fromCity = sum(last.income.values()) - (last.income.get('trading') ?? 0);
        created += people * (fromCity + (age === 1 ? START_COINS : 0));
        spent += people * last.spent;
      }
    }
  }
  const neighbours = Math.max(0, Math.min(NEIGHBOURS, land.length * (1 - SCARCE_LAND_SHARE) - owned));
  return { day: today, free: Math.max(0, 1 - (owned + neighbours) / land.length), spent: spent / created };
}

/** Land prices depend on the free land, and the free land on prices. Repeats the simulation until both match. */
export function crowd(joinADay: number, days: number[]) {
  const lastDay = Math.max(...days);
  let [low, high] = [0, 1];
  while (high - low > 0.01) {
    const free = (low + high) / 2;
    const players = habits.map((habit) => play(habit, free));
    if (cityOn(players, joinADay, lastDay).free > free) low = free;
    else high = free;
  }
  const players = habits.map((habit) => play(habit, low));
  return { free: low, days: days.map((day) => cityOn(players, joinADay, day)) };
}
