/** The income of working agents, which has to match their part of `rewardShare`. */

import { usualDay } from '../../backend/city/economy/levels.ts';
import {
  cityPays,
  GROCER_PIECES,
  nextPrices,
  type Prices,
  supplyAndDemand,
} from '../../backend/city/economy/markets/goods.ts';
import { rewardShare } from '../../backend/city/economy/rewards.ts';
import { type Dice, pick, seededDice } from '../../backend/city/founding/dice.ts';
import { goods, grocerBuys, recipes } from '../../backend/content/agents/work.ts';
import { type GoodKey, type JobKey, workRules } from '../../records/agents/work.ts';
import { sum } from './player.ts';

/** The share of the demand for a good that other agents can supply. */
type SupplyShare = (good: GoodKey) => number;

const jobs = [...Object.keys(recipes), 'grocer'] as JobKey[];
const codes = Object.keys(goods) as GoodKey[];
const usual = pricesBy((good) => goods[good].usual);

function pricesBy(price: (good: GoodKey) => number) {
  return Object.fromEntries(codes.map((good) => [good, price(good)])) as Prices;
}

/** The hourly income of one agent in a job, in coins. Jobs that would lose money earn nothing. */
function earns(job: JobKey, prices: Prices, visitors: SupplyShare) {
  if (job === 'grocer') {
    const each = grocerBuys.map(
      (good) => visitors(good) * (cityPays(job, prices[good], 1) - prices[good]) * GROCER_PIECES,
    );
    return sum(each) / grocerBuys.length;
  }
  const recipe = recipes[job] ?? [];
  const each = recipe.map(({ makes, needs, costs, hours }) => {
    const bought = needs.map(
      (good) => prices[good] * (visitors(good) + (1 - visitors(good)) * workRules.wholesale),
    );
    return Math.max(0, cityPays(job, prices[makes], 1) - sum(bought) - costs) / hours;
  });
  return sum(each) / recipe.length;
}

/** Simulates a month of agents whose owners sometimes change to the best job. */
function month(agents: number, dice: Dice) {
  const working = Array.from({ length: agents }, (_, index) => jobs[index % jobs.length] as JobKey);
  let prices = usual;
  let visitors: SupplyShare = () => 1;
  let [earned, best] = [0, 0];
  for (let hour = 0; hour < 720; hour++) {
    const hands = Object.fromEntries(jobs.map((job) => [job, working.filter((one) => one === job).length]));
    const { wanted, offered } = supplyAndDemand(hands);
    const pays = new Map(jobs.map((job) => [job, earns(job, prices, visitors)]));
    const most = Math.max(...pays.values());
    earned += sum(working.map((job) => pays.get(job) ?? 0)) / agents;
    best += most;
    visitors = (good) => Math.min(1, (offered[good] ?? 0) / (wanted[good] || 1));
    prices = nextPrices(prices, hands);
    if (dice() > agents / 600) continue;
    const liked = jobs.find((job) => pays.get(job) === most) ?? 'fisher';
    working[Math.floor(dice() * agents)] = dice() < 0.8 ? liked : pick(jobs, dice);
  }
  return { mean: earned / 720, best: best / 720 };
}

function ofUsualDay(coinsAnHour: number) {
  return `${((100 * 24 * coinsAnHour) / usualDay(1)).toFixed(1)}%`;
}

export function printGoods() {
  console.log('\nWhat an agent at work brings, of its owner’s usual day');
  const alone = jobs.map((job) => `${job} ${ofUsualDay(earns(job, usual, () => 1))}`);
  console.log(`  at usual prices: ${alone.join(', ')}`);
  for (const agents of [12, 60, 300]) {
    const { mean, best } = month(agents, seededDice(3));
    console.log(`  ${agents} agents: ${ofUsualDay(mean)}; always the best job: ${ofUsualDay(best)}`);
  }
  console.log(`  planned for three: ${100 * rewardShare.agentWork}%`);
}
