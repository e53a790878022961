/** Simulates 90 days of a town with thousands of players: income by level, who gets ahead, and who wins the race. */

import { sharesOf } from '../../../backend/city/economy/markets/companies.ts';
import type { Dice } from '../../../backend/city/founding/dice.ts';
import { companies } from '../../../backend/content/town/companies.ts';
import { habits } from '../player.ts';
import { openExchange, pastimeOf, tradingDay } from './markets.ts';
import { invest, levelNow, type Pastime, type Person, pastimes, settle, today } from './people.ts';
import { playedOn, type Runner, ranking } from './race.ts';

const DAYS = 90;
const eager = habits[1];
export const shownLevels = [6, 10, 15, 20, 24];

class Averages {
  private readonly sums = new Map<string, { total: number; count: number }>();

  add(name: string, value: number) {
    const sum = this.sums.get(name) ?? { total: 0, count: 0 };
    this.sums.set(name, { total: sum.total + value, count: sum.count + 1 });
  }

  get(name: string) {
    const { total, count } = this.sums.get(name) ?? { total: 0, count: 0 };
    return count ? total / count : undefined;
  }
}

/** The lead in days that each activity gives hourly players over those who only build. */
function daysAhead(people: Person[]) {
  const averages = new Averages();
  for (const person of people) {
    if (person.habit !== eager || person.joined > 15) continue;
    averages.add(person.pastime, person.at + person.joined + person.aside / today(person).total);
  }
  const ahead = (pastime: Pastime) => (averages.get(pastime) ?? 0) - (averages.get('nothing') ?? 0);
  return pastimes.map((pastime): [Pastime, number] => [pastime, ahead(pastime)]);
}

export function liveInTown(count: number, dice: Dice) {
  const people = settle(count, DAYS, dice);
  const exchange = openExchange(count, dice);
  const coins = new Averages();
  const winners: Person[] = [];
  let runners = new Map<Person, Runner>();

  function liveDay(person: Person) {
    const page = today(person);
    const { aside, won } = pastimeOf[person.pastime](person, exchange);
    const spent = page.total * person.skill - aside + won;
    const level = shownLevels.find((level) => Math.abs(level - levelNow(person)) <= 1);
    coins.add(`${person.pastime} ${level}`, won);
    if (person.habit === eager)
      for (const [source, earned] of page.income) coins.add(`${source} ${level}`, earned);
    const runner = runners.get(person);
    if (runner) {
      runner.played += playedOn(page, person.habit) * person.skill;
      runner.invested += spent;
    }
    invest(person, spent);
    return spent;
  }

  for (let day = 0; day < DAYS; day++) {
    const residents = people.filter(({ joined }) => joined <= day);
    exchange.day = day;
    tradingDay(exchange);
    exchange.spent = residents.reduce((sum, person) => sum + liveDay(person), 0);
    if (day % 7 < 6) continue;
    winners.push(
      ...ranking([...runners.values()], dice)
        .slice(0, 3)
        .map(({ person }) => ({ ...person })),
    );
    runners = new Map(residents.map((person) => [person, { person, played: 0, invested: 0 }]));
  }
  const all = companies.length * sharesOf(count);
  return {
    coins,
    winners,
    ahead: daysAhead(people),
    sharesOwned: exchange.owned.reduce((sum, owned) => sum + owned, 0) / all,
  };
}
