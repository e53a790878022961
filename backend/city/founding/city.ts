/**
 * Creates the city of a new server. The plans in `districts.ts` are cut into estates and dealt to AI players, who buy
 * what is planned there as far as their level allows.
 */
import { CITY_ACCOUNT } from '../../../records/city.ts';
import { hqLevel } from '../../../records/clans/own-clan.ts';
import { buildingWorth } from '../economy/buildings.ts';
import { levelOf, usualDay } from '../economy/levels.ts';
import type { Point } from '../plots/ground.ts';
import { type Dice, pick, seededDice, shuffled } from './dice.ts';
import { CLAN_SIZE, dealEstates, deedsOf, isClaimed, sum, worthOf } from './estates.ts';
import { settle } from './households.ts';
import { CLAN_BLOCKS, landmarks } from './landmarks.ts';
import { AI_TRADERS, CLANS, HANDLES } from './people.ts';
import { drawCity, type Site } from './sites.ts';
import { avoidRepeats } from './variety.ts';

export interface City {
  neighbours: Neighbour[];
  clans: Clan[];
  plots: Plot[];
  vehicles: Vehicle[];
}

export interface Neighbour {
  handle: string;
  /** An AI trader. */
  isBot: boolean;
  level: number;
  worth: number;
  balance: number;
  clan: string | null;
  joinedDaysAgo: number;
}

export interface Clan {
  name: string;
  tag: string;
  motto: string;
  emblem: string;
  members: string[];
  district: { block: number; hqLevel: number; hq: number } | null;
}

export interface Plot extends Point {
  owner: string;
  item: string;
  upgrades: number;
  /** The price of the land. */
  paid: number;
}

export interface Vehicle {
  owner: string;
  model: string;
  /** The driveway it stands on. */
  at: Point | null;
}

/** Vehicles that AI players may own from each level on. */
const GARAGE: [level: number, models: string, parks?: true][] = [
  [4, 'hatch sedan hatch', true],
  [10, 'suv sedan van taxi', true],
  [14, 'sail speedboat kayak'],
  [19, 'sports lux', true],
  [22, 'yacht'],
  [27, 'jet'],
];

interface Owner {
  neighbour: Neighbour;
  home: Site[];
}

function daysToEarn(coins: number) {
  let [days, earned] = [0, 10_000];
  for (; earned < coins; days++) earned += usualDay(levelOf(earned));
  return days;
}

function nameEverybody(count: number, dice: Dice) {
  const people = shuffled(HANDLES, dice).slice(0, count - AI_TRADERS.length);
  const names = [
    ...people.map((name) => ({ handle: `@${name}`, isBot: false })),
    ...AI_TRADERS.map((name) => ({ handle: `@${name}`, isBot: true })),
  ];
  return shuffled(names, dice);
}

function moveIn(home: Site[], name: Pick<Neighbour, 'handle' | 'isBot'>, dice: Dice): Owner {
  const worth = worthOf(home);
  const level = levelOf(worth);
  const spent =
    sum(deedsOf(home), ({ paid }) => paid) + sum(home, ({ item, upgrades }) => buildingWorth(item, upgrades));
  const neighbour: Neighbour = {
    ...name,
    level,
    worth,
    balance: Math.round(usualDay(level) * (0.1 + 1.4 * dice())),
    clan: null,
    // A fifth of their income went into other things, such as cars and clans.
    joinedDaysAgo: daysToEarn(1.25 * spent) + Math.floor(9 * dice()),
  };
  return { neighbour, home };
}

function plotsOf({ neighbour, home }: Owner): Plot[] {
  return deedsOf(home).map(({ x, y, site, isPart, paid }) => ({
    x,
    y,
    owner: neighbour.handle,
    item: isPart ? 'big_part' : site.item.code,
    upgrades: isPart ? 0 : site.upgrades,
    paid,
  }));
}

function parkVehicles({ neighbour, home }: Owner, dice: Dice): Vehicle[] {
  const driveways = home.filter(({ item }) => item.code === 'driveway');
  return GARAGE.filter(([level]) => neighbour.level >= level && dice() < 0.8).map(([, models, parks]) => {
    const driveway = parks && driveways.pop();
    const at = driveway ? { x: driveway.x, y: driveway.y } : null;
    return { owner: neighbour.handle, model: pick(models.split(' '), dice), at };
  });
}

/** Members pay a sixth of their net worth for the clan's headquarters. */
function claim(block: number, members: Neighbour[]): Clan['district'] {
  const hq = Math.round(sum(members, ({ worth }) => worth) / 6);
  return { block, hqLevel: hqLevel(hq), hq };
}

/** The owners in a claimed block form its clan. Other clans have no district. */
function formClans(owners: Owner[], dice: Dice): Clan[] {
  const blocks = shuffled(CLAN_BLOCKS, dice);
  const elsewhere = shuffled(owners, dice).filter(({ home }) => !home.some(isClaimed));
  return shuffled(CLANS, dice).map(([name, tag, motto, emblem], index) => {
    const block = blocks[index];
    const inBlock = owners.filter(({ home }) => home.some((site) => site.block === block));
    const members = (block ? inBlock : elsewhere.splice(0, CLAN_SIZE)).map(({ neighbour }) => neighbour);
    for (const member of members) member.clan = tag;
    const handles = members.map(({ handle }) => handle);
    return { name, tag, motto, emblem, members: handles, district: block ? claim(block, members) : null };
  });
}

/** The same seed gives the same city. */
export function foundCity(seed: number): City {
  const dice = seededDice(seed);
  const { lanes, sites } = drawCity(dice);
  const settled = dealEstates(sites, dice).map(settle);
  const homes = avoidRepeats(settled.filter((home) => home.length > 0));
  const names = nameEverybody(homes.length, dice);
  const owners = names.map((name, index) => moveIn(homes[index] as Site[], name, dice));
  const ownPlots = [...landmarks, ...lanes.map((lane) => ({ ...lane, item: 'road' }))];
  return {
    neighbours: owners.map(({ neighbour }) => neighbour),
    clans: formClans(owners, dice),
    plots: [
      ...ownPlots.map((plot) => ({ ...plot, owner: CITY_ACCOUNT, upgrades: 0, paid: 0 })),
      ...owners.flatMap(plotsOf),
    ],
    vehicles: owners.flatMap((owner) => parkVehicles(owner, dice)),
  };
}
