import { describe, expect, test } from 'vitest';
import { MAX_UPGRADES, NOT_FOR_SALE, needsRoad } from '../../../records/buildings.ts';
import { type CatalogItem, CITY_ACCOUNT } from '../../../records/city.ts';
import { adjacentPlots, distance, land, neighbourhoodLimit } from '../../../records/land/land-sale.ts';
import { blockOf, isLand, isRoad, maybePlaza, WAR, zoneXY } from '../../../records/plots.ts';
import { buildingWorth } from '../economy/buildings.ts';
import { itemByCode } from '../economy/catalogue.ts';
import { landCounted } from '../economy/land.ts';
import { levelOf, plotLimit } from '../economy/levels.ts';
import { keyOf, type Point, squareBehind, worthOfLand } from '../plots/ground.ts';
import { type City, foundCity, type Plot } from './city.ts';

const PLEASANT = /^(park|fountain|statue|path|pool|flowers|d_(gazebo|playground|sculpture|planter))$/;

function itemOf({ item }: Plot) {
  const found = itemByCode.get(item);
  if (!found) throw new Error(`unknown building ${item}`);
  return found;
}

function sum(numbers: number[]) {
  return numbers.reduce((total, number) => total + number, 0);
}

describe.each([1, 2, 3, 4, 5])('the first city from seed %i', (seed) => {
  const city: City = foundCity(seed);
  const map = new Map(city.plots.map((plot) => [keyOf(plot), plot]));
  const owned = city.plots.filter(({ owner }) => owner !== CITY_ACCOUNT);
  const buildings = owned.filter(({ item }) => item !== 'big_part');

  const isLane = (point: Point) => map.get(keyOf(point))?.item === 'road';
  const touchesRoad = (point: Point) =>
    adjacentPlots(point).some((side) => isRoad(side.x, side.y) || isLane(side));
  const worthOf = (plot: Plot) => {
    const item: CatalogItem | undefined = itemByCode.get(plot.item);
    const land = landCounted(worthOfLand(plot), plot.paid, !item || needsRoad(item));
    return land + (item ? buildingWorth(item, plot.upgrades) : 0);
  };

  test('gives every plot to one owner, and only land that can be owned', () => {
    expect(map.size).toBe(city.plots.length);
    expect(city.plots.filter(({ x, y }) => !isLand(x, y))).toEqual([]);
  });

  test('only has buildings that players could build there', () => {
    const wrong = buildings.filter((plot) => {
      const item = itemOf(plot);
      const [, ...parts] = squareBehind(plot, item.size);
      const isWhole = parts.every((part) => {
        const other = map.get(keyOf(part));
        return other?.item === 'big_part' && other.owner === plot.owner;
      });
      const isForSale = item.lvl < NOT_FOR_SALE && !item.hold_min;
      const fitsZone = !item.zone || item.zone === zoneXY(plot.x, plot.y);
      const isReached = !needsRoad(item) || [plot, ...parts].some(touchesRoad);
      const fitsUpgrades = plot.upgrades <= (item.kind === 'biz' ? MAX_UPGRADES : 0);
      return !isWhole || !isForSale || !fitsZone || !isReached || !fitsUpgrades;
    });
    expect(wrong).toEqual([]);
  });

  test('connects every lane to a street', () => {
    const lanes = city.plots.filter(({ item }) => item === 'road');
    const reached = new Set(lanes.filter((lane) => adjacentPlots(lane).some(({ x, y }) => isRoad(x, y))));
    for (const lane of reached) {
      for (const next of adjacentPlots(lane).map((point) => map.get(keyOf(point)))) {
        if (next?.item === 'road') reached.add(next);
      }
    }
    expect(reached.size).toBe(lanes.length);
  });

  test('keeps AI players within the limits of their levels', () => {
    expect(city.neighbours.length).toBeGreaterThan(140);
    expect(new Set(city.neighbours.map(({ handle }) => handle.toLowerCase())).size).toBe(
      city.neighbours.length,
    );
    for (const { handle, level, worth } of city.neighbours) {
      const own = owned.filter(({ owner }) => owner === handle);
      const blocks = new Set(
        own.filter(({ x, y }) => zoneXY(x, y) !== 'industrial').map(({ x, y }) => blockOf(x, y)),
      );
      expect(handle).toMatch(/^@\w{1,15}$/);
      expect(worth, handle).toBe(sum(own.map(worthOf)));
      expect(level, handle).toBe(levelOf(worth));
      expect(own.length, handle).toBeLessThanOrEqual(plotLimit(level));
      expect(blocks.size, handle).toBeLessThanOrEqual(neighbourhoodLimit(level));
    }
  });

  test('keeps the squares of clans free, and their blocks for members', () => {
    const clanOf = new Map(city.neighbours.map(({ handle, clan }) => [handle, clan]));
    for (const { tag, members, district } of city.clans) {
      expect(members.length, tag).toBeGreaterThan(1);
      expect(members.length, tag).toBeLessThanOrEqual(5);
      if (!district) continue;
      expect(WAR, tag).not.toContain(district.block);
      const inside = city.plots.filter(({ x, y }) => blockOf(x, y) === district.block);
      expect(inside.filter(({ x, y }) => maybePlaza(x, y))).toEqual([]);
      const strangers = inside.filter(({ owner }) => owner !== CITY_ACCOUNT && clanOf.get(owner) !== tag);
      expect(strangers).toEqual([]);
    }
  });

  test('leaves good free plots in every district', () => {
    const free = land.filter((point) => !map.has(keyOf(point)));
    const pleasant = city.plots.filter(({ item }) => PLEASANT.test(item));
    const good = free.filter(
      (point) => touchesRoad(point) && pleasant.some((place) => distance(place, point) <= 2),
    );
    const inZone = (zone: string) => good.filter(({ x, y }) => zoneXY(x, y) === zone).length;
    for (const zone of ['zezo', 'harbor', 'hills', 'suburbs', 'south']) {
      expect(inZone(zone), zone).toBeGreaterThan(9);
    }
    expect(inZone('downtown')).toBeGreaterThan(2);
    for (const block of new Set(land.map(({ x, y }) => blockOf(x, y)))) {
      const inBlock = ({ x, y }: Point) => blockOf(x, y) === block;
      const open = free.filter(inBlock).length / land.filter(inBlock).length;
      expect(open, `neighbourhood ${block}`).toBeGreaterThan(0.08);
    }
  });

  test('seldom repeats a building next door', () => {
    const built = buildings.filter((plot) => itemOf(plot).kind !== 'deco');
    const hasTwin = (plot: Plot) =>
      built.some((other) => other !== plot && other.item === plot.item && distance(other, plot) <= 1);
    expect(built.filter(hasTwin).length / built.length).toBeLessThan(0.04);
  });

  test('gets more expensive towards Wall Street', () => {
    const town = buildings.filter(
      (plot) => /zezo|downtown/.test(zoneXY(plot.x, plot.y)) && itemOf(plot).rent,
    );
    const heights = [0, 7, 14].map((from) => {
      const ring = town.filter(({ x, y }) => Math.floor(Math.hypot(x - 35, y - 35) / 7) * 7 === from);
      return sum(ring.map((plot) => itemOf(plot).cost)) / ring.length;
    });
    expect(heights).toEqual(heights.toSorted((a, b) => b - a));
  });
});
