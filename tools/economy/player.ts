/** The simulated players, their property and their income. */

import { MINUTES_PER_DAY } from '../../backend/city/economy/amounts.ts';
import { buildingWorth } from '../../backend/city/economy/buildings.ts';
import { damageChance, isSpared, MEAN_REPAIR } from '../../backend/city/economy/damage.ts';
import { ordinances } from '../../backend/city/economy/hall.ts';
import { landCounted } from '../../backend/city/economy/land.ts';
import { holderTiers, levelOf } from '../../backend/city/economy/levels.ts';
import {
  dailyRent,
  palaceFactor,
  type RentModifiers,
  SMALL_EMPIRE,
  starterBoost,
  waitingRent,
} from '../../backend/city/economy/rent.ts';
import { workRules } from '../../records/agents/work.ts';
import { needsRoad } from '../../records/buildings.ts';
import type { CatalogItem } from '../../records/city.ts';
import { landWorth } from '../../records/land/land-price.ts';
import { comfort } from '../../records/rent.ts';
import type { Service, Surroundings } from '../../records/surroundings.ts';

export interface Habit {
  name: string;
  /** Minutes of play on a day. 0 if the player doesn't come. */
  minutes: (day: number) => number;
  /** The share of newcomers with this habit. */
  share: number;
  coinsBoughtAWeek?: number;
  tier?: number;
  /** The daily profit from trades with other players, as a share of the empire's value. */
  trading?: number;
  palace?: boolean;
  /** Whether an agent collects the rent. */
  collector?: boolean;
  /** Coins that other players bring on a day, by source. */
  helped?: (player: Player, day: number) => [string, number][];
}

export const whale: Habit = {
  name: 'Whale, half an hour and $50 a week',
  minutes: () => 30,
  share: 0.03,
  coinsBoughtAWeek: 625_000,
  tier: 3,
};

export const visitor: Habit = {
  name: 'Weekly visitor, half an hour',
  minutes: (day) => (day % 7 === 1 ? 30 : 0),
  share: 0.22,
};

export const habits: Habit[] = [
  { name: 'Newcomer, 10 minutes a day', minutes: () => 10, share: 0.5 },
  { name: 'Eager player, an hour a day', minutes: () => 60, share: 0.15 },
  whale,
  visitor,
  { name: 'Trader, half an hour a day', minutes: () => 30, share: 0.1, trading: 0.004 },
];

export interface Building {
  item: CatalogItem;
  upgrades: number;
  /** When the last construction is finished, in days. */
  opens: number;
  /** Whether it was built while the empire was small. It then keeps the boost for small empires. */
  isEarly: boolean;
}

export interface Day {
  income: Map<string, number>;
  spent: number;
  plots: number;
}

export interface Player {
  habit: Habit;
  /** The share of the city's land that is free while the player buys. */
  freeLand: number;
  balance: number;
  buildings: Building[];
  /** The price paid to the city for each plot. */
  land: number[];
  /** Coins invested in the theme park. */
  park: number;
  streak: number;
  lastVisit: number;
  minutesPlayed: number;
  /** Paid goals: steps of the starter route, chapters of the story, and others. */
  claimed: Set<string>;
  days: Day[];
}

export const PLOT_WORTH = landWorth('zezo', 14);

export function sum(numbers: Iterable<number>) {
  return [...numbers].reduce((total, number) => total + number, 0);
}

export function isShop({ item }: Building) {
  return item.kind === 'biz';
}

/** Plots under homes, shops and services. */
function settledPlots(buildings: Building[]) {
  return sum(buildings.filter(({ item }) => needsRoad(item)).map(({ item }) => item.size ** 2));
}

/** A quarter of a neighbourhood is needed for roads, and for corners where only decorations fit. */
export function plots(buildings: Building[]) {
  const settled = settledPlots(buildings);
  const gardens = buildings.filter(({ item }) => !needsRoad(item)).length;
  return Math.max(settled + gardens, settled > 4 ? Math.ceil(settled * 1.3) : 0);
}

/** The value of all buildings, by which the city's visitors pay. */
export function built({ buildings }: Player) {
  return sum(buildings.map(({ item, upgrades }) => buildingWorth(item, upgrades)));
}

export function worth({ buildings, land, park }: Player) {
  const settled = settledPlots(buildings);
  return (
    sum(buildings.map(({ item, upgrades }) => buildingWorth(item, upgrades))) +
    sum(land.map((paid, index) => landCounted(PLOT_WORTH, paid, index < settled))) +
    park
  );
}

const factoryLand: Surroundings = {
  place: 'industrial',
  services: new Set(),
  parks: 0,
  homes: 0,
  decorations: 0,
  factories: 0,
  clanBuildings: 0,
};

/** The daily rent of each shop in a compact neighbourhood, where every service reaches every shop. */
function rents(player: Player, buildings: Building[], day: number) {
  const homes = buildings.filter(({ item }) => item.kind === 'home');
  const shops = buildings.filter(isShop);
  const perks = sum(buildings.filter(({ item }) => item.kind === 'deco').map(({ item }) => item.perk));
  const nearby: Service[] = ['police', 'school'];
  const town: Surroundings = {
    place: 'zezo',
    services: new Set([...nearby, ...buildings.flatMap(({ item }) => item.svc ?? [])]),
    parks: 1 + buildings.filter(({ item }) => item.svc === 'park').length,
    homes: 5 + homes.length / 2,
    decorations: (perks * 3) / Math.max(3, shops.length),
    factories: 0,
    clanBuildings: day > 14 ? 1 : 0,
  };
  const comfortable = comfort(
    homes.map(({ item }) => ({ perk: item.perk, place: 'zezo' })),
    levelOf(worth(player)),
  );
  const tier = holderTiers[player.habit.tier ?? 0]?.rent ?? 0;
  const clan = day > 14 ? 0.04 : 0;
  const meal = 0.05;
  // The Mayor chooses one of four ordinances. Good and bad days on the Nasdaq cancel each other out.
  const ordinance = (ordinances.tourism.rent ?? 0) / 4;
  const owner: RentModifiers = {
    bonuses: [comfortable, tier, clan, meal, ordinance],
    factors: [palaceFactor(Boolean(player.habit.palace))],
  };
  return shops.map(({ item, upgrades, opens, isEarly }) => {
    const boost = starterBoost(day - 1, isEarly ? 0 : SMALL_EMPIRE);
    const boosted = { ...owner, factors: [...owner.factors, boost] };
    return { opens, rent: dailyRent(item, upgrades, item.svc === 'industry' ? factoryLand : town, boosted) };
  });
}

/** The daily rent of all shops once they are open. */
export function rent(player: Player, buildings: Building[], day: number) {
  return sum(rents(player, buildings, day).map((shop) => shop.rent));
}

/** Rent since the last visit. Shops earn nothing during construction. */
export function collect(player: Player, day: number) {
  const { buildings, lastVisit, habit } = player;
  return sum(
    rents(player, buildings, day).map(({ rent, opens }) => {
      const days = Math.max(0, day - Math.max(lastVisit, opens));
      return habit.collector ? rent * days * (1 - workRules.wage) : waitingRent(rent, days * MINUTES_PER_DAY);
    }),
  );
}

/** The average cost of repairs per day. A police station nearby prevents burglaries. */
export function repairs({ buildings, lastVisit }: Player, day: number) {
  if (isSpared(day - 1, day - lastVisit)) return 0;
  const atRisk = buildings.filter(({ item }) => item.kind !== 'deco');
  return sum(atRisk.map(({ item }) => item.cost * MEAN_REPAIR)) * damageChance(new Set(['police']));
}
