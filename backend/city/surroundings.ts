/** What stands around a plot, as far as it changes what a business there earns. */
import type { CatalogItem } from '../../records/city.ts';
import { ISLAND, zoneXY } from '../../records/plots.ts';
import type { Reading } from '../define.ts';
import { catalogue, itemByCode, type Service } from './economy/catalogue.ts';
import type { Surroundings } from './economy/rent.ts';
import type { Point } from './ground.ts';
import type { Effects } from './ordinance.ts';

export interface Building extends Point {
  item: CatalogItem;
  owner: string;
  clan: number | null;
}

/** From one plot with a building's code to another, however large both are. */
const farthest = Math.max(...catalogue.map(({ radius, size }) => radius + size - 1)) + 2;

/** Every working building that reaches one of these plots, and some that don't. */
export async function buildingsAround(call: Reading, points: Point[]): Promise<Building[]> {
  // Everything between a shop in town and one on Zare Vurez would be the whole city.
  const far = points.filter(({ x }) => x >= ISLAND);
  if (far.length && far.length < points.length) {
    const near = points.filter(({ x }) => x < ISLAND);
    return [...(await buildingsAround(call, near)), ...(await buildingsAround(call, far))];
  }
  if (!points.length) return [];
  const columns = points.map(({ x }) => x);
  const rows = points.map(({ y }) => y);
  const found = await call.all<Point & { code: string; owner: string }>`
    select x, y, item as code, owner from plots
    where x between ${Math.min(...columns) - farthest} and ${Math.max(...columns) + farthest}
      and y between ${Math.min(...rows) - farthest} and ${Math.max(...rows) + farthest}
      and item is not null and damaged_at is null`;
  const members = await call.all<{ id: string; clan: number }>`
    select id, clan from players where clan is not null`;
  const clans = new Map(members.map(({ id, clan }) => [id, clan]));
  return found.flatMap(({ code, ...place }) => {
    const item = itemByCode.get(code);
    return item ? [{ ...place, item, clan: clans.get(place.owner) ?? null }] : [];
  });
}

/** How many plots apart two buildings are, from edge to edge; below 1 for one and the same. */
function apart(one: Building, other: Building) {
  const gap = (axis: 'x' | 'y') =>
    Math.max(one[axis] - one.item.size - other[axis], other[axis] - other.item.size - one[axis]) + 1;
  return Math.max(gap('x'), gap('y'));
}

/** The rules that Zezo's advisor tells players: a service counts once, three parks and ten homes count each. */
export function surroundingsOf(
  place: Building,
  buildings: Building[],
  { parkReach = 0, smoke = 1 }: Effects = {},
): Surroundings {
  const services = new Set<Service>();
  const around = { parks: 0, homes: 0, decorations: 0, factories: 0, cleaned: smoke < 1, clanBuildings: 0 };
  for (const other of buildings) {
    if (Math.abs(other.x - place.x) > farthest || Math.abs(other.y - place.y) > farthest) continue;
    const away = apart(place, other);
    if (away < 1) continue;
    const { kind, svc, radius, perk } = other.item;
    if (svc && away <= radius + (svc === 'park' ? parkReach : 0)) {
      if (svc === 'industry') around.factories++;
      else if (svc === 'park') around.parks++;
      else services.add(svc);
    }
    if (kind === 'home' && away <= 2) around.homes++;
    if (away > 1) continue;
    if (kind === 'deco') around.decorations += perk;
    if (svc === 'park') around.cleaned = true;
    if (place.clan && other.clan === place.clan && other.owner !== place.owner) around.clanBuildings++;
  }
  return { place: zoneXY(place.x, place.y), services, ...around };
}
