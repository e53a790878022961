/** Thousands of players. Each follows the life of their habit, and gets on faster or slower by what else they do. */

import { levelOf } from '../../../backend/city/economy/levels.ts';
import { type Dice, pick } from '../../../backend/city/founding/dice.ts';
import { play } from '../life.ts';
import { type Habit, habits, sum, worth } from '../player.ts';

/** A day in a life. */
export interface Page {
  worth: number;
  /** Coins by source, as in the week around it. */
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

/** What players do beside building. */
export const pastimes = ['nothing', 'saving', 'shares', 'stocks', 'bets', 'loans', 'spare accounts'] as const;
export type Pastime = (typeof pastimes)[number];

export interface Person {
  habit: Habit;
  diary: Page[];
  pastime: Pastime;
  joined: number;
  /** How much more than others they make of their time. */
  skill: number;
  /** How far they are in the life of their habit, in days. */
  at: number;
  /** Coins in savings or shares. */
  aside: number;
  owed: number;
  /** Shares by company. */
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

/** Coins spent on the empire bring its owner forward. */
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
