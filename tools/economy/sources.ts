/** The players' sources of coins, with the minutes that each takes. */

import { neighboursGift } from '../../backend/city/economy/markets/deals.ts';
import { afterTax } from '../../backend/city/economy/markets/taxes.ts';
import { palaceFactor } from '../../backend/city/economy/rent.ts';
import * as rewards from '../../backend/city/economy/rewards.ts';
import type { CoinName } from '../../backend/content/coins.ts';
import { kindness } from '../../backend/content/neighbours/manners.ts';
import { paidDollars } from '../../records/wallet/trading.ts';
import { parkRules } from '../../records/worlds/zire-vivi/catalogue.ts';
import { weekOfWars } from './clan-fights.ts';
import { missions, seasonLevels, weekOfQuests } from './goals.ts';
import { parkPays } from './park.ts';
import { built, collect, isShop, type Player, worth } from './player.ts';

interface Source {
  name: string;
  /** The name of these coins in the ledger. */
  kind: CoinName;
  minutes: number;
  coins: (player: Player, day: number, level: number) => number;
}

function reward(
  name: string,
  kind: CoinName,
  minutes: number,
  source: keyof typeof rewards.rewardShare,
): Source {
  return { name, kind, minutes, coins: (_player, _day, level) => rewards.reward(source, level) };
}

const sixTasks: Source = {
  name: 'tasks',
  kind: 'task',
  minutes: 4,
  coins: (player, day) => rewards.taskPay(worth(player), day - 1, 0.5),
};

/** Swaps AVAX for $KORL on the city's own chain, for as many dollars a day as earn coins. */
function swapped({ streak }: Player, day: number) {
  const dollars = paidDollars('local');
  const daysBefore = Math.min(streak - 1, (day - 1) % 7);
  const { coins, bonus } = rewards.tradeReward(
    'local',
    { today_usd: 0, week_usd: daysBefore * dollars },
    dollars,
  );
  return coins + bonus;
}

/** In the order in which players use them. */
export const sources: Source[] = [
  { name: 'rent', kind: 'rent', minutes: 0.5, coins: collect },
  {
    name: 'agents',
    kind: 'agent profit',
    minutes: 0.5,
    // Agents start after the first rent, and continue while their owner is away.
    coins: ({ lastVisit }, day, level) =>
      (lastVisit ? day - lastVisit : 0) * rewards.reward('agentWork', level),
  },
  {
    name: 'daily reward',
    kind: 'daily reward',
    minutes: 0.5,
    coins: ({ streak }) => rewards.dailyReward(streak),
  },
  {
    name: 'bell',
    kind: 'bell',
    minutes: 0.5,
    coins: ({ streak, habit }) => rewards.openingBell(streak, habit.tier),
  },
  {
    name: 'maps',
    kind: 'visitors',
    minutes: 0.5,
    coins: (player) =>
      rewards.mapIncome({ zezo: built(player), park: player.park }, player.streak - 1) *
      palaceFactor(Boolean(player.habit.palace)),
  },
  {
    name: 'presents',
    kind: 'gift',
    minutes: 0,
    coins: (_player, _day, level) => (kindness.giftsAWeek / 7) * afterTax(neighboursGift(level), 'gift'),
  },
  { name: 'missions', kind: 'mission', minutes: 4, coins: (_player, _day, level) => missions(level) },
  sixTasks,
  { name: 'wheel', kind: 'wheel', minutes: 1, coins: () => 650 },
  { name: 'golf', kind: 'golf', minutes: 2, coins: () => 1_800 },
  {
    name: 'park',
    kind: 'park',
    minutes: 2,
    coins: ({ park, lastVisit }, day) => parkPays(park) * Math.min(parkRules.mostDays, day - lastVisit),
  },
  {
    name: 'season',
    kind: 'season',
    minutes: 0,
    coins: ({ days }, day, level) => {
      const month = days.slice(-(((day - 1) % 30) + 1));
      return seasonLevels(month.filter(({ income }) => income.size).length, level);
    },
  },
  { name: 'quests', kind: 'quest', minutes: 3, coins: (_player, _day, level) => weekOfQuests(level) },
  { name: 'treasure hunt', kind: 'treasure', minutes: 3, coins: () => 22_000 / 7 },
  reward('golden coins', 'golden coin', 3, 'coinHunt'),
  {
    name: 'wallet streak',
    kind: 'wallet streak',
    minutes: 1,
    coins: ({ streak }, _day, level) => rewards.walletReward(streak, level),
  },
  { name: 'swaps', kind: 'trade', minutes: 1, coins: swapped },
  reward('farm', 'truck order', 8, 'farm'),
  { name: 'clan wars', kind: 'clan fight', minutes: 2, coins: (_player, _day, level) => weekOfWars(level) },
  {
    name: 'clan clash',
    kind: 'clan fight',
    minutes: 2,
    coins: (_player, _day, level) => rewards.reward('clanFights', level, 0.5),
  },
  reward('city tax', 'zezo tax', 2, 'myZezoTax'),
  sixTasks,
];

/** Finished steps of the starter route and chapters of the story, with their coins. The story takes about an hour. */
export function firstSteps(
  { buildings, minutesPlayed }: Player,
  day: number,
  level: number,
): [string, number][] {
  const shops = buildings.filter(isShop).length;
  const has = (kind: string) => buildings.some(({ item }) => item.kind === kind);
  const route = [shops > 0, shops > 0, day > 1, true, has('deco'), shops > 1, has('home'), level > 2];
  const steps = rewards.starterRoute.map((coins, index): [string, number] => [
    `step ${index + 1}`,
    route[index] ? coins : 0,
  ]);
  const chapters = rewards.storyRewards.map((coins, index): [string, number] => [
    `chapter ${index + 1}`,
    minutesPlayed >= 10 * (index + 1) ? coins : 0,
  ]);
  return [...steps, ...chapters].filter(([, coins]) => coins > 0);
}
