import type { MeRecord } from '../../../records/city.ts';
import { START_COINS } from '../../../records/empire.ts';
import type { Goal } from '../../../records/guide/goals.ts';
import { isOffered, type Promises } from '../../panel/promises.ts';
import { pts } from '../../shared/format.ts';
import { realAvax } from '../../shared/real.ts';

interface Step {
  goal: Goal;
  text: string;
  /** The screen where the player can work on it. */
  screen: string;
}

interface Chapter {
  icon: string;
  title: string;
  /** Told as the player's story. */
  text: Promises;
  steps: Step[];
}

export interface GoalStep extends Step {
  done: boolean;
}

export interface GoalChapter extends Chapter {
  steps: GoalStep[];
}

/** The road from newcomer to the top title. */
export const STORY: Chapter[] = [
  {
    icon: '🌱',
    title: 'Newcomer',
    text: [
      `You arrive in Korl Zezo with ${pts(START_COINS)} coins and one dream: to own the Street. Every empire starts with one plot and one shop.`,
    ],
    steps: [
      { goal: 'first plot', text: 'Buy your first plot', screen: 'build' },
      { goal: 'first shop', text: 'Build your first shop', screen: 'build' },
      { goal: 'level 2', text: 'Reach level 2', screen: 'emp' },
    ],
  },
  {
    icon: '🏪',
    title: 'Shop owner',
    text: [
      'Your first shop pays rent.',
      {
        emp: 'now make your money work: collect your rent every day',
        missions: 'do your missions',
        look: 'show the city who you are',
      },
    ],
    steps: [
      { goal: 'earned 5,000', text: 'Earn 5,000 coins from rent and trades', screen: 'emp' },
      { goal: 'look', text: 'Pick your look', screen: 'look' },
      { goal: 'level 3', text: 'Reach level 3', screen: 'emp' },
    ],
  },
  {
    icon: '🏙️',
    title: 'Zezo builder',
    text: [
      'One shop is a start, a block is an empire.',
      {
        build: 'build next to your own plots, add trees and fountains for extra rent',
        clans: 'find a clan to grow with',
      },
    ],
    steps: [
      { goal: '6 plots', text: 'Own 6 plots', screen: 'build' },
      { goal: 'clan', text: 'Join or start a clan', screen: 'clans' },
      { goal: 'worth 75,000', text: 'Empire worth 75,000', screen: 'emp' },
    ],
  },
  {
    icon: '🚗',
    title: 'Tycoon',
    text: [
      'The city knows your name.',
      {
        holder: 'link your wallet',
        cars: 'buy a car',
        lakehouse: 'build on other maps, too: each of them pays you every day',
      },
    ],
    steps: [
      { goal: 'car', text: 'Buy a car', screen: 'cars' },
      { goal: 'wallet', text: 'Link your wallet', screen: 'holder' },
      { goal: 'level 6', text: 'Reach level 6', screen: 'emp' },
      { goal: 'worth 300,000', text: 'Empire worth 300,000', screen: 'emp' },
    ],
  },
  {
    icon: '🏦',
    title: 'Mogul',
    text: [
      'Your empire runs itself.',
      {
        build: 'push it past a million coins with towers',
        deeds: 'landmarks',
        korlshop: '$KORL boosters',
        lakehouse: 'income from every map',
      },
    ],
    steps: [
      { goal: 'level 8', text: 'Reach level 8', screen: 'emp' },
      { goal: 'worth 1,000,000', text: 'Empire worth 1,000,000', screen: 'emp' },
    ],
  },
  {
    icon: '🐺',
    title: 'Wolf of Korl Street',
    text: [
      { top: 'the last step: finish a week in the top 3 of the wealth race' },
      { prizes: `the top 3 win ${realAvax()} every week` },
    ],
    steps: [
      { goal: 'level 10', text: 'Reach level 10', screen: 'emp' },
      { goal: 'title', text: 'Finish a week in the top 3 of the wealth race', screen: 'top' },
    ],
  },
];

/** The chapters with the player's progress. Skips steps whose screen isn't available, except for the last one. */
export function goalsList({ goals }: MeRecord): GoalChapter[] {
  return STORY.map((chapter) => ({
    ...chapter,
    steps: chapter.steps
      .filter(({ goal, screen }) => isOffered(screen) || goal === 'title')
      .map((step) => ({ ...step, done: goals.includes(step.goal) })),
  }));
}

/** The index of the first chapter with an open step, or the number of chapters if all are done. */
export function chapterOf(chapters: GoalChapter[]) {
  const open = chapters.findIndex(({ steps }) => steps.some(({ done }) => !done));
  return open < 0 ? chapters.length : open;
}
