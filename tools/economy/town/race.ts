/** The weekly race of a whole town. */

import { holderTiers } from '../../../backend/city/economy/levels.ts';
import { racePoints } from '../../../backend/city/economy/race.ts';
import { palaceFactor } from '../../../backend/city/economy/rent.ts';
import type { Dice } from '../../../backend/city/founding/dice.ts';
import { countsAs } from '../../../backend/content/coins.ts';
import type { Habit } from '../player.ts';
import { sources } from '../sources.ts';
import { type Page, type Person, today } from './people.ts';

const counted = new Set(
  sources.flatMap(({ name, kind }) =>
    ['played', 'rewards', 'waiting'].includes(countsAs(kind) ?? '') ? name : [],
  ),
);

/** Besides the benefits for $KORL, a usual empire has rent bonuses of 60 %. */
const OTHER_BONUSES = 1.6;

/** The part of a day's coins that counts for the race. */
export function playedOn({ income }: Pick<Page, 'income'>, { tier = 0, palace }: Habit) {
  const forHolders = (holderTiers[tier]?.rent ?? 0) / OTHER_BONUSES;
  const forKorl = new Map([
    ['rent', palaceFactor(Boolean(palace)) * (1 + forHolders)],
    ['maps', palaceFactor(Boolean(palace))],
  ]);
  return [...income]
    .filter(([source]) => counted.has(source))
    .reduce((sum, [source, coins]) => sum + coins / (forKorl.get(source) ?? 1), 0);
}

export interface Runner {
  person: Person;
  played: number;
  invested: number;
}

/** Players with more time are online in more hours of the day. */
function hoursSeen({ habit }: Person, days: number, dice: Dice) {
  return Math.round(days * (1 + (habit.minutes(1) / 20) * dice()));
}

export function ranking(runners: Runner[], dice: Dice) {
  return runners
    .map(({ person, played, invested }) => {
      const days = person.habit.minutes(2) ? 7 : 1;
      const { worth } = today(person);
      const points = racePoints({ played, invested, worth, days, hours: hoursSeen(person, days, dice) });
      return { person, points: points.progress + points.activity };
    })
    .sort((a, b) => b.points - a.points);
}
