/** What missions, quests, achievements and long goals pay, as their content says. */

import { reward } from '../../backend/city/economy/rewards.ts';
import { achievements } from '../../backend/content/goals/achievements.ts';
import { chains, usualLevel } from '../../backend/content/goals/challenges.ts';
import { missionParts } from '../../backend/content/goals/daily-missions.ts';
import {
  EXPLORE_LEVEL,
  exploreQuests,
  questParts,
  weeklyQuests,
} from '../../backend/content/goals/quests.ts';
import { seasonRewards, seasonRules } from '../../backend/content/goals/season.ts';

/** Three missions and their bonus. */
export function missions(level: number) {
  return 3 * reward('missions', level, missionParts.each) + reward('missions', level, missionParts.all);
}

/** A seventh of what the quests of a week and their bonus pay. */
export function weekOfQuests(level: number) {
  const each = reward('quests', level, questParts.weekly);
  return (weeklyQuests.length * each + reward('quests', level, questParts.weeklyBonus)) / 7;
}

/** Kinds of things that players do on a usual day. */
const KINDS = 5;

/** The levels of the season that are reached on a day of a month in which so many days were played, without a VIP pass. */
export function seasonLevels(daysPlayed: number, level: number) {
  const { day, kind, per_level } = seasonRules;
  const reached = (days: number) => Math.floor((days * (day + KINDS * kind)) / per_level);
  const fresh = seasonRewards.slice(reached(daysPlayed - 1), reached(daysPlayed));
  return fresh.reduce((sum, { free }) => sum + reward('season', level, free), 0);
}

const once = [
  ...Object.values(chains)
    .flat()
    .flatMap((chain) =>
      chain.goals.map((goal, step) => ({ name: `${chain.code} ${goal}`, level: usualLevel(chain, step) })),
    ),
  ...achievements.map(({ code, level }) => ({ name: `achievement ${code}`, level })),
].map((goal) => ({ ...goal, coins: reward('challenges', goal.level) }));

/** Their maps and sites open one after the other. */
const explored = exploreQuests.map(({ code }, index) => ({
  name: `quest ${code}`,
  level: 3 + index,
  coins: reward('quests', EXPLORE_LEVEL, questParts.explore),
}));

/** Goals that are paid once and that players have usually reached at a level: name and coins. */
export function reachedBy(level: number): [string, number][] {
  return [...once, ...explored].flatMap((goal) => (goal.level <= level ? [[goal.name, goal.coins]] : []));
}
