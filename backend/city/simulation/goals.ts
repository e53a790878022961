/** What missions, quests, achievements and long goals pay, as their content says. */
import { achievements } from '../../content/goals/achievements.ts';
import { chains, usualLevel } from '../../content/goals/challenges.ts';
import { missionParts } from '../../content/goals/daily-missions.ts';
import { EXPLORE_LEVEL, exploreQuests, questParts, weeklyQuests } from '../../content/goals/quests.ts';
import { reward } from '../economy/rewards.ts';

/** Three missions and their bonus. */
export function missions(level: number) {
  return 3 * reward('missions', level, missionParts.each) + reward('missions', level, missionParts.all);
}

/** A seventh of what the quests of a week and their bonus pay. */
export function weekOfQuests(level: number) {
  const each = reward('quests', level, questParts.weekly);
  return (weeklyQuests.length * each + reward('quests', level, questParts.weeklyBonus)) / 7;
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
