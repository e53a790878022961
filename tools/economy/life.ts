/** Simulates 90 days of a player who always invests in what pays back soonest. */

import { MINUTES_PER_DAY } from '../../backend/city/economy/amounts.ts';
import { catalogue } from '../../backend/city/economy/catalogue.ts';
import { holderTiers, levelOf, plotLimit } from '../../backend/city/economy/levels.ts';
import { SMALL_EMPIRE } from '../../backend/city/economy/rent.ts';
import { buildMinutes } from '../../records/building-time.ts';
import { buildingRefund, MAX_UPGRADES, upgradeCost } from '../../records/buildings.ts';
import { asDesigned } from '../../records/houses/painted-houses.ts';
import { TOWN_HOUSE } from '../../records/houses/town-houses.ts';
import { landPrice } from '../../records/land/land-price.ts';
import { landOpen } from '../../records/land/land-sale.ts';
import { reachedBy } from './goals.ts';
import { FULL_PARK } from './park.ts';
import {
  type Building,
  type Day,
  type Habit,
  isShop,
  PLOT_WORTH,
  type Player,
  plots,
  rent,
  repairs,
  sum,
  worth,
} from './player.ts';
import { firstSteps, sources } from './sources.ts';

export const START_COINS = 10_000;

function playDay(player: Player, day: number) {
  const { habit, claimed } = player;
  const today: Day = { income: new Map(), spent: 0, plots: plots(player.buildings) };
  player.days.push(today);
  let minutes = habit.minutes(day);
  if (minutes === 0) return;

  function earn(name: string, coins: number) {
    today.income.set(name, (today.income.get(name) ?? 0) + Math.round(coins));
    player.balance += Math.round(coins);
  }
  const broken = Math.min(player.balance, Math.round(repairs(player, day)));
  player.balance -= broken;
  today.spent += broken;
  player.streak = player.lastVisit === day - 1 ? player.streak + 1 : 1;
  player.minutesPlayed += minutes;
  const level = levelOf(worth(player));
  for (const [name, coins] of habit.helped?.(player, day) ?? []) earn(name, coins);
  for (const source of sources) {
    if (source.minutes > minutes) continue;
    minutes -= source.minutes;
    earn(source.name, source.coins(player, day, level));
  }
  if (habit.trading) earn('trading', worth(player) * habit.trading);
  if (habit.coinsBoughtAWeek && day % 7 === 1) earn('bought', habit.coinsBoughtAWeek);
  player.lastVisit = day;
  function claim(source: string, goals: [string, number][]) {
    for (const [goal, coins] of goals) {
      if (!claimed.has(goal)) earn(source, coins);
      claimed.add(goal);
    }
  }
  do {
    const reached = levelOf(worth(player));
    claim('first steps', firstSteps(player, day, reached));
    claim('challenges', reachedBy(reached));
  } while (invest(player, day, today));
  today.plots = plots(player.buildings);
}

/** Sample prices for houses that players draw, which can cost any amount. */
const offered = catalogue.flatMap((item) =>
  item.code === TOWN_HOUSE
    ? [12_000, 25_000, 60_000, 110_000, 225_000].map((cost) =>
        asDesigned(item, { custom_cost: cost, design: {} }),
      )
    : item,
);

interface Option {
  cost: number;
  buildings: Building[];
  /** Prices of the additional plots. */
  land: number[];
}

/** All investments that the player could make next in the city. */
function options(player: Player, day: number): Option[] {
  const { buildings, habit } = player;
  const level = levelOf(worth(player));
  const hold = holderTiers[habit.tier ?? 0]?.hold ?? 0;
  const owned = player.land.length;
  // Shops can't be changed during construction. Short constructions finish before the visit ends.
  const leaves = day + habit.minutes(day) / MINUTES_PER_DAY;
  const shops = buildings.filter((building) => isShop(building) && building.opens <= leaves);
  const [weakest] = shops.filter(({ item }) => item.size === 1).sort((a, b) => a.item.rent - b.item.rent);
  const found: Option[] = [];
  for (const item of offered) {
    if (item.lvl > level || item.cost === 0 || item.hold_min > hold) continue;
    if (item.zone === 'island' || item.zone === 'harbor') continue;
    const isEarly = worth(player) + item.cost < SMALL_EMPIRE;
    const site = { item, upgrades: 0, opens: day + buildMinutes(item.cost) / MINUTES_PER_DAY, isEarly };
    const more = [...buildings, site];
    const missing = Math.max(0, plots(more) - owned);
    const hasRoom = missing === 0 || landOpen(player.freeLand, owned);
    if (hasRoom && owned + missing <= plotLimit(level, habit.tier)) {
      const land = Array.from({ length: missing }, (_, index) =>
        landPrice(PLOT_WORTH, { plotsOwned: owned + index, free: player.freeLand }),
      );
      found.push({ cost: item.cost + sum(land), buildings: more, land });
    }
    if (weakest && item.kind === 'biz' && item.size === 1 && item.cost > weakest.item.cost) {
      const swapped = buildings.map((building) => (building === weakest ? site : building));
      found.push({ cost: item.cost - buildingRefund(weakest.item), buildings: swapped, land: [] });
    }
  }
  for (const building of shops) {
    if (building.upgrades === MAX_UPGRADES) continue;
    const cost = upgradeCost(building.item, building.upgrades);
    const opens = Math.max(day, building.opens) + buildMinutes(cost) / MINUTES_PER_DAY;
    const raised = { ...building, upgrades: building.upgrades + 1, opens };
    found.push({
      cost,
      buildings: buildings.map((other) => (other === building ? raised : other)),
      land: [],
    });
  }
  return found;
}

/** Buys the option that pays back soonest, and spends up to a tenth of its price in the theme park. */
function invest(player: Player, day: number, today: Day) {
  const now = rent(player, player.buildings, day);
  const [best] = options(player, day)
    .filter(({ cost }) => cost <= player.balance)
    .map((option) => ({ ...option, gain: (rent(player, option.buildings, day) - now) / option.cost }))
    .sort((a, b) => b.gain - a.gain);
  if (!best || best.gain < 0.002) return false;
  player.buildings = best.buildings;
  player.land.push(...best.land);
  const spare = Math.min(player.balance - best.cost, best.cost * 0.1, FULL_PARK - player.park);
  const park = levelOf(worth(player)) < 3 ? 0 : spare;
  player.park += park;
  player.balance -= best.cost + park;
  today.spent += best.cost + park;
  return true;
}

export function play(habit: Habit, freeLand: number, watch?: (player: Player, day: number) => void) {
  const player: Player = {
    habit,
    freeLand,
    balance: START_COINS,
    buildings: [],
    land: [],
    park: 0,
    streak: 0,
    lastVisit: 0,
    minutesPlayed: 0,
    claimed: new Set(),
    days: [],
  };
  for (let day = 1; day <= 90; day++) {
    playDay(player, day);
    watch?.(player, day);
  }
  return player;
}
