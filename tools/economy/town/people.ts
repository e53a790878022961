/** Thousands of players. Each follows the simulated life of a habit, faster or slower depending on other activities. */

import { levelOf } from '../../../backend/city/economy/levels.ts';
import { type Dice, pick } from '../../../backend/city/founding/dice.ts';
import { play } from '../life.ts';
import { type Habit, habits, sum, worth } from '../player.ts';

/** A day in a simulated life. */
export interface Page {
  worth: number;
  /** Coins by source, averaged over the week around this day. */
  income: Map<string, number>;
  total: number;
}

function diaryOf(habit: Habit) {
  const worths: number[] = [];
  const { days } = play(habit, 0.25, (player) => worths.push(worth(player)));
  return days.map((_, day): Page => {
    const from = Math.max(0, Math.min(day - 3, days.length - 7));
    const week = days.slice(from, from + 7);
    const income = new Map<string, number>();
    for (const today of week)
      for (const [source, coins] of today.income) income.set(source, (income.get(source) ?? 0) + coins / 7);
    return { worth: worths[day] ?? 0, income, total: sum(income.values()) };
  });
}

/** Activities besides building. */
export const pastimes = ['nothing', 'saving', 'shares', 'stocks', 'bets', 'loans', 'spare accounts'] as const;
export type Pastime = (typeof pastimes)[number];

export interface Person {
  habit: Habit;
  diary: Page[];
  pastime: Pastime;
  joined: number;
  /** The player's efficiency in using their time. The average is 1. */
  skill: number;
  /** The progress in the simulated life, in days. */
  at: number;
  /** Coins in savings or shares. */
  aside: number;
  owed: number;
  /** By company. */
  shares: number[];
}

export function today({ diary, at }: Person) {
  const page = diary[Math.min(diary.length - 1, Math.floor(at))];
  if (!page) throw new Error('an empty diary');
  return page;
}

export function levelNow(person: Person) {
  return levelOf(today(person).worth);
}

/** Coins spent on the empire speed up its owner's progress. */
export function invest(person: Person, coins: number) {
  person.at = Math.max(0, person.at + coins / Math.max(1, today(person).total));
}

export function settle(count: number, days: number, dice: Dice): Person[] {
  const diaries = habits.map((habit) => ({ habit, diary: diaryOf(habit) }));
  const crowd = diaries.flatMap((life) => Array.from({ length: 100 * life.habit.share }, () => life));
  return Array.from({ length: count }, () => ({
    ...pick(crowd, dice),
    pastime: pick(pastimes, dice),
    joined: Math.floor((dice() * days) / 3),
    skill: 0.75 + dice() / 2,
    at: 0,
    aside: 0,
    owed: 0,
    shares: [],
  }));
}
