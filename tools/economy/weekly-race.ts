/** Points in the weekly race for a week of play, and a check that nothing but play earns any. */

import { racePoints } from '../../backend/city/economy/race.ts';
import { reward } from '../../backend/city/economy/rewards.ts';
import { GIFT } from '../../records/players/profiles.ts';
import { weekOfQuests } from './goals.ts';
import { play } from './life.ts';
import { type Habit, habits, sum, whale, worth } from './player.ts';
import { playedOn } from './town/race.ts';

/** From Monday to the closing bell. */
const DAYS = 5;
const MONDAYS = [8, 15, 29, 50, 78];

function racing(habit: Habit, monday: number) {
  const worths: number[] = [];
  const { days } = play(habit, 0.25, (player) => worths.push(worth(player)));
  const week = days.slice(monday - 1, monday - 1 + DAYS);
  const played = sum(week.map((day) => playedOn(day, habit)));
  const invested = sum(week.map(({ spent }) => spent));
  const largest = Math.max(...worths.slice(monday - 2, monday - 1 + DAYS));
  const { progress } = racePoints({ played, invested, worth: largest, days: 0, hours: 0 });
  return { played: Math.round(played), progress };
}

/** Other sources that players could use, on each day of the race or all at once on its Monday. */
function schemesOf(habit: Habit, monday: number): Record<string, Habit> {
  const everyDay = (name: string, coins: number): Habit => ({
    ...habit,
    helped: (_, day) => (day >= monday ? [[name, coins]] : []),
  });
  const onMonday = (name: string, coins: number): Habit => ({
    ...habit,
    helped: (_, day) => (day === monday ? [[name, coins]] : []),
  });
  return {
    'only play': habit,
    'savings of a million': onMonday('savings', 1_000_000),
    'presents of friends or spare accounts': everyDay('gift', GIFT.aDay),
    'goals of two months': onMonday('quests', 60 * weekOfQuests(12)),
    'bought food for the trucks': everyDay('farm', reward('farm', 12)),
    'the most that $KORL adds to the rent': { ...habit, tier: whale.tier ?? 0, palace: true },
  };
}

export function printRace() {
  console.log('\nThe weekly race: coins that count as played from Monday to Friday, and points for progress');
  for (const habit of habits) {
    const weeks = MONDAYS.map((monday) => {
      const { played, progress } = racing(habit, monday);
      return `day ${monday}: ${played}, ${progress}`;
    });
    console.log(`  ${habit.name}: ${weeks.join('; ')}`);
  }
  for (const habit of habits.slice(0, 2))
    for (const monday of MONDAYS.slice(1, 4)) {
      const points = Object.entries(schemesOf(habit, monday)).map(
        ([scheme, tried]) => `${scheme} ${racing(tried, monday).progress}`,
      );
      console.log(`  ${habit.name}, day ${monday}: ${points.join(', ')}`);
    }
}
