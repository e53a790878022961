import { dailyRewards, streakBonus } from '../../../records/money/earning.ts';
import { incomeBonus, mapShare, type PayingMap } from '../../../records/money/map-income.ts';
import { bellPay } from '../../../records/money/wall-street.ts';
import { vipRules } from '../../../records/wallet/payments.ts';
import { paidDollars, TRADE_RATE, type TradeRecord, tradeLadder } from '../../../records/wallet/trading.ts';
import { roundTo } from './amounts.ts';
import { holderTiers, levelOf, usualDay } from './levels.ts';
import { SMALL_EMPIRE, STARTER_DAYS, starterBoost } from './rent.ts';

/** First plot, first shop, first rent, opening bell, a tree, second shop, a home, level 3. */
export const starterRoute = [500, 1_000, 500, 500, 500, 1_500, 1_500, 2_000];

/** Rewards by chapter. After the second one, players can afford a second shop. */
export const storyRewards = [1_000, 2_500, 2_000, 3_000, 4_000];

export function dailyReward(streak: number, vip = false) {
  const weeks = Math.min(streakBonus.mostWeeks, Math.floor((streak - 1) / 7));
  const factor = (1 + streakBonus.week * weeks) * (vip ? vipRules.reward : 1);
  return Math.round((dailyRewards[(streak - 1) % 7] ?? 0) * factor);
}

export function openingBell(streak: number, tier = 0) {
  const { first, more, days } = bellPay;
  return (first + more * (Math.min(days, streak) - 1)) * (holderTiers[tier]?.bell ?? 1);
}

/** The most that each source pays in a day, as a fraction of `usualDay`. For a new source, lower the others. */
export const rewardShare = {
  missions: 0.12, // three, plus a bonus for all three
  tasks: 0.05, // twelve
  beach: 0.03, // three visits with all activities
  farm: 0.08, // twelve truck orders
  agentWork: 0.05, // three agents; the goods market pays them
  season: 0.03,
  quests: 0.03,
  challenges: 0.03,
  clanFights: 0.03,
  walletStreak: 0.04, // from the seventh day of a streak
  myZezoTax: 0.03,
  coinHunt: 0.02, // three coins
};

export function reward(source: keyof typeof rewardShare, level: number, part = 1) {
  return roundTo(10, usualDay(level) * rewardShare[source] * part);
}

/** `part` is the fraction of a full day's tasks. Larger empires never get less than small ones. */
export function taskPay(worth: number, daysSinceJoining: number, part: number): number {
  const pay = reward('tasks', levelOf(worth), part) * starterBoost(daysSinceJoining, worth);
  if (worth < SMALL_EMPIRE) return pay;
  return Math.max(pay, taskPay(SMALL_EMPIRE - 1, STARTER_DAYS, part));
}

/** `day` begins at 1. The reward grows until the seventh day in a row. */
export function walletReward(day: number, level: number) {
  return reward('walletStreak', level, Math.min(10, 3 + day) / 10);
}

export function walletLadder(level: number) {
  return [1, 2, 3, 4, 5, 6, 7].map((day) => walletReward(day, level));
}

/** The reward for keeping some money in a wallet for a week. On the city's own chain, that is free play money. */
export function walletBonus(chainNetwork: string) {
  return chainNetwork === 'local' ? 25_000 : 300_000;
}

/** `bonus` is for the steps that this trade reaches, with those before it today and this week. */
export function tradeReward(
  chainNetwork: string,
  { today_usd, week_usd }: Pick<TradeRecord, 'today_usd' | 'week_usd'>,
  dollars: number,
) {
  const { daily, weekly } = tradeLadder(chainNetwork);
  const steps = [{ ...daily, before: today_usd }, ...weekly.map((step) => ({ ...step, before: week_usd }))];
  const reached = steps.filter(({ usd, before }) => before < usd && before + dollars >= usd);
  const paid = Math.max(0, Math.min(dollars, paidDollars(chainNetwork) - today_usd));
  return {
    coins: Math.floor(paid * TRADE_RATE),
    bonus: reached.reduce((sum, { coins }) => sum + coins, 0),
  };
}

export function incomeBonuses(maps: number, streak: number, boosters = 0) {
  return {
    maps: incomeBonus.map * Math.max(0, maps - 1),
    streak: Math.min(incomeBonus.mostDays, incomeBonus.day * streak),
    boosters: Math.min(incomeBonus.mostBoosters, boosters),
  };
}

/** The coins that tourists pay once a day. */
export function mapIncome(built: Partial<Record<PayingMap, number>>, streak: number, boosters = 0) {
  const maps = Object.entries(built).filter(([, worth]) => worth > 0) as [PayingMap, number][];
  const bonus = incomeBonuses(maps.length, streak, boosters);
  const sum = maps.reduce((sum, [map, worth]) => sum + worth * mapShare[map], 0);
  return Math.round(sum * (1 + bonus.maps + bonus.streak + bonus.boosters));
}
