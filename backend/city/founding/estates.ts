/** Cuts the planned city into estates, and deals them to households that can afford them. */

import { MAX_UPGRADES, needsRoad } from '../../../records/buildings.ts';
import { landPrice } from '../../../records/land/land-price.ts';
import { neighbourhoodLimit } from '../../../records/land/land-sale.ts';
import { zoneXY } from '../../../records/plots.ts';
import { buildingWorth } from '../economy/buildings.ts';
import { landCounted } from '../economy/land.ts';
import { levelOf, plotLimit } from '../economy/levels.ts';
import { type Point, squareBehind, worthOfLand } from '../plots/ground.ts';
import { type Dice, shuffled } from './dice.ts';
import { CLAN_BLOCKS } from './landmarks.ts';
import type { Site } from './sites.ts';

export const CLAN_SIZE = 5;

/** `aim` is the net worth that they want. Tycoons own towers; merchants own hotels and factories. */
const TYCOONS = { count: 8, aim: 40_000_000 };
const MERCHANTS = { count: 20, aim: 2_200_000 };
const RESIDENTS = { count: 124, aim: 700_000 };

/** Buildings from this level on go to tycoons. */
const TOWER_LEVEL = 19;

/** The share of free land when these households bought theirs. Prices depend on it. */
const FREE_LAND_SHARE = 0.5;

export function sum<T>(things: Iterable<T>, amount: (thing: T) => number) {
  let total = 0;
  for (const thing of things) total += amount(thing);
  return total;
}

export interface Deed extends Point {
  site: Site;
  /** An additional plot of a large building. */
  isPart: boolean;
  /** The price of the land. */
  paid: number;
}

/** Each plot costs a little more than the one before. */
export function deedsOf(sites: Site[]): Deed[] {
  const plots = sites.flatMap((site) =>
    squareBehind(site, site.item.size).map((point, index) => ({ ...point, site, isPart: index > 0 })),
  );
  return plots.map((plot, plotsOwned) => {
    const clanDistrict = isClaimed(plot.site);
    return {
      ...plot,
      paid: landPrice(worthOfLand(plot), { plotsOwned, free: FREE_LAND_SHARE, clanDistrict }),
    };
  });
}

export function worthOf(sites: Site[]) {
  const land = sum(deedsOf(sites), (deed) =>
    landCounted(worthOfLand(deed), deed.paid, needsRoad(deed.site.item)),
  );
  return land + sum(sites, ({ item, upgrades }) => buildingWorth(item, upgrades));
}

export function landOf(sites: Iterable<Site>) {
  return sum(sites, ({ item }) => item.size ** 2);
}

export function isClaimed({ block }: Site) {
  return CLAN_BLOCKS.includes(block);
}

function isIndustrial({ x, y }: Point) {
  return zoneXY(x, y) === 'industrial';
}

/** Industrial land doesn't count towards an owner's limit. */
export function blocksOf(sites: Site[]) {
  return [...new Set(sites.filter((site) => !isIndustrial(site)).map(({ block }) => block))];
}

/** Each estate grows from a front door until it meets the next one. */
function cutIntoEstates(sites: Site[], dice: Dice): Site[][] {
  const blocks = new Map<number, Site[]>();
  for (const site of sites) blocks.set(site.block, [...(blocks.get(site.block) ?? []), site]);
  return [...blocks].flatMap(([block, inBlock]) => {
    const { estate } = (inBlock[0] as Site).district;
    const most = CLAN_BLOCKS.includes(block) ? CLAN_SIZE : 99;
    const count = Math.round(inBlock.length / (estate * (0.8 + 0.5 * dice())));
    const doors = shuffled(
      inBlock.filter(({ item }) => item.kind !== 'deco'),
      dice,
    ).slice(0, Math.min(most, Math.max(1, count)));
    if (!doors.length) return [];
    const estates = doors.map((door) => [door]);
    for (const site of inBlock) {
      if (doors.includes(site)) continue;
      const distances = doors.map((door) => Math.hypot(door.x - site.x, door.y - site.y));
      estates[distances.indexOf(Math.min(...distances))]?.push(site);
    }
    return estates;
  });
}

interface Household {
  /** The net worth that they want. */
  aim: number;
  sites: Site[];
}

function households({ count, aim }: { count: number; aim: number }): Household[] {
  return Array.from({ length: count }, () => ({ aim, sites: [] }));
}

function levelNeeded(sites: Site[]) {
  return Math.max(...sites.map(({ item }) => item.lvl));
}

/** Whether the owner could reach a level for this many plots by upgrading all shops. */
function hasRoom(sites: Site[]) {
  const improved = sites.map((site) => ({ ...site, upgrades: site.item.kind === 'biz' ? MAX_UPGRADES : 0 }));
  return landOf(sites) <= plotLimit(levelOf(worthOf(improved)));
}

function give(estate: Site[], buyers: Household[]) {
  const [owner] = buyers
    .filter(({ aim, sites }) => {
      const together = [...sites, ...estate];
      const level = levelOf(aim);
      const isNear = blocksOf(together).length < Math.max(2, neighbourhoodLimit(level));
      return isNear && level >= levelNeeded(estate) && hasRoom(together);
    })
    .sort((a, b) => landOf(a.sites) - landOf(b.sites));
  owner?.sites.push(...estate);
  return owner !== undefined;
}

/** Business land goes to investors, and a home to each other household. The rest goes to those with room for it. */
export function dealEstates(sites: Site[], dice: Dice): Site[][] {
  const estates = cutIntoEstates(sites, dice);
  const tycoons = households(TYCOONS);
  const merchants = households(MERCHANTS);
  const homes: Site[][] = [];
  const rest: Site[][] = [];
  for (const estate of shuffled(estates, dice).sort((a, b) => levelNeeded(b) - levelNeeded(a))) {
    const isBusiness = estate.some((site) => site.district.investors || isIndustrial(site));
    if (!isBusiness || estate.some(isClaimed)) homes.push(estate);
    else if (!give(estate, levelNeeded(estate) >= TOWER_LEVEL ? tycoons : merchants)) rest.push(estate);
  }
  homes.sort((a, b) => Number(b.some(isClaimed)) - Number(a.some(isClaimed)));
  const residents = households(RESIDENTS);
  for (const { sites } of residents) sites.push(...(homes.shift() ?? []));
  for (const estate of [...homes, ...rest]) {
    [residents, merchants, tycoons].some((buyers) => give(estate, buyers));
  }
  return [...tycoons, ...merchants, ...residents].map((household) => household.sites);
}
