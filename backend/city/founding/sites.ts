/** Reads the plans of the districts. */

import { needsRoad } from '../../../records/buildings.ts';
import type { CatalogItem } from '../../../records/city.ts';
import { adjacentPlots } from '../../../records/land/land-sale.ts';
import { blockOf, isLand, isRoad, maybePlaza } from '../../../records/plots.ts';
import { itemByCode } from '../economy/catalogue.ts';
import { isBesideStreet, keyOf, type Point, squareBehind } from '../plots/ground.ts';
import { type Dice, pick, shuffled } from './dice.ts';
import { type District, districts } from './districts.ts';
import { CLAN_BLOCKS, landmarks, SQUARES } from './landmarks.ts';

/** A place for one building. Large ones are located by their front corner. */
export interface Site extends Point {
  item: CatalogItem;
  /** All buildings that the plan allows here. */
  choices: string[];
  upgrades: number;
  block: number;
  district: District;
}

interface Spot extends Point {
  letter: string;
  district: District;
}

/** Sorted from the edge of town to Wall Street. */
const TOWERS =
  'office bank hotel ck_offmid casino ck_offbig exchange ck_tower ck_glass skyscraper ck_sky ck_spire'.split(
    ' ',
  );

const reserved = new Set([...SQUARES, ...landmarks].map(keyOf));

function isFree(point: Point) {
  const { x, y } = point;
  const isClanSquare = maybePlaza(x, y) && CLAN_BLOCKS.includes(blockOf(x, y));
  return isLand(x, y) && !isClanSquare && !reserved.has(keyOf(point));
}

/** Only includes land that AI players can own. */
function readPlans(district: District, dice: Dice): Spot[] {
  const rows = district.plans
    .trim()
    .split('\n')
    .map((row) => row.trim().split(/\s+/));
  const plans = shuffled(rows[0]?.keys() ?? [], dice).map((index) => rows.map((row) => row[index] as string));
  return district.corners.flatMap(([left, top], index) => {
    const plan = plans[index % plans.length] as string[];
    // Mirrored along the line of sight, so that tall buildings stay behind low ones.
    const isMirrored = plan.length < 15 && !district.railway && index % 2 > 0;
    const spots = plan.flatMap((row, down) =>
      [...row].map((letter, column) => {
        const [x, y] = isMirrored ? [left + down, top + column] : [left + column, top + down];
        return { x, y, letter, district };
      }),
    );
    return spots.filter((spot) => /[A-Za-z]/.test(spot.letter) && isFree(spot));
  });
}

/** Only includes lanes that lead to a street. */
function openLanes(spots: Spot[]): Map<string, Point> {
  const drawn = new Map(spots.map((spot) => [keyOf(spot), spot]));
  const open = new Map(
    spots
      .filter((spot) => adjacentPlots(spot).some(({ x, y }) => isRoad(x, y)))
      .map((spot) => [keyOf(spot), spot]),
  );
  // The map grows during this loop, as each lane leads to the next.
  for (const spot of open.values()) {
    for (const key of adjacentPlots(spot).map(keyOf)) {
      const next = drawn.get(key);
      if (next) open.set(key, next);
    }
  }
  return open;
}

function towerAt({ x, y }: Point, dice: Dice) {
  const inFront = Math.max(0, x + y - 72);
  const rank = 12.2 - 0.6 * Math.hypot(x - 35, y - 35) - 0.2 * inFront + 3.4 * (dice() - 0.5);
  return TOWERS[Math.max(0, Math.min(TOWERS.length - 1, Math.round(rank)))] as string;
}

function build({ x, y, letter, district }: Spot, dice: Dice): Site {
  const choices = letter === 'T' ? TOWERS : (district.letters[letter] as string).split(' ');
  const code = letter === 'T' ? towerAt({ x, y }, dice) : pick(choices, dice);
  const item = itemByCode.get(code) as CatalogItem;
  return { x, y, item, choices, upgrades: 0, block: blockOf(x, y), district };
}

function isReached({ item, x, y }: Site, lanes: Map<string, Point>) {
  if (!needsRoad(item)) return true;
  return isBesideStreet(squareBehind({ x, y }, item.size), lanes);
}

/** Buildings that suit the district. Popular ones are listed several times. */
export function codesAt({ x, y }: Point) {
  const district = districts.find(({ corners, plans }) => {
    const side = plans.trim().split('\n').length;
    return corners.some(([left, top]) => x >= left && x < left + side && y >= top && y < top + side);
  });
  return Object.values(district?.letters ?? {}).flatMap((codes) => codes.split(' '));
}

export function drawCity(dice: Dice): { lanes: Point[]; sites: Site[] } {
  const drawn = districts.flatMap((district) => readPlans(district, dice));
  const lanes = openLanes(drawn.filter(({ letter }) => letter === 'r'));
  const sites = drawn.filter(({ letter }) => letter !== 'r').map((spot) => build(spot, dice));
  return {
    lanes: [...lanes.values()].map(({ x, y }) => ({ x, y })),
    sites: sites.filter((site) => isReached(site, lanes)),
  };
}
