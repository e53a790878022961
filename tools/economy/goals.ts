/** Income from missions, quests, achievements and long-term goals, calculated from their content. */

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

/** A seventh of the weekly quests and their bonus. */
export function weekOfQuests(level: number) {
  const each = reward('quests', level, questParts.weekly);
  return (weeklyQuests.length * each + reward('quests', level, questParts.weeklyBonus)) / 7;
}

/** The number of different activities on a usual day. */
const KINDS = 5;

/** Coins for season levels reached today, after this many days of play in the month, without a VIP pass. */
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

/** Players unlock the maps and sites of these quests one after the other. */
const explored = exploreQuests.map(({ code }, index) => ({
  name: `quest ${code}`,
  level: 3 + index,
  coins: reward('quests', EXPLORE_LEVEL, questParts.explore),
}));

/** One-time goals that players have usually reached at this level, with their coins. */
export function reachedBy(level: number): [string, number][] {
  return [...once, ...explored].flatMap((goal) => (goal.level <= level ? [[goal.name, goal.coins]] : []));
}
