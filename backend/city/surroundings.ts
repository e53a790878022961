/** What stands around a plot, as far as it changes what a business there earns. */
import type { CatalogItem } from '../../records/city.ts';
import { zoneXY } from '../../records/plots.ts';
import type { Reading } from '../define.ts';
import { catalogue, itemByCode, type Service } from './economy/catalogue.ts';
import type { Surroundings } from './economy/rent.ts';
import { distance, type Point } from './ground.ts';

export interface Building extends Point {
  item: CatalogItem;
  owner: string;
  clan: number | null;
}

const farthest = Math.max(...catalogue.map(({ radius }) => radius));

/** Every working building that reaches one of these plots, and some that don't. */
export async function buildingsAround(call: Reading, points: Point[]): Promise<Building[]> {
  if (!points.length) return [];
  const columns = points.map(({ x }) => x);
  const rows = points.map(({ y }) => y);
  const found = await call.all<Point & { code: string; owner: string; clan: number | null }>`
    select x, y, item as code, owner, clan from plots join players on players.id = owner
    where x between ${Math.min(...columns) - farthest} and ${Math.max(...columns) + farthest}
      and y between ${Math.min(...rows) - farthest} and ${Math.max(...rows) + farthest}
      and item is not null and damaged_at is null`;
  return found.flatMap(({ code, ...place }) => {
    const item = itemByCode.get(code);
    return item ? [{ ...place, item }] : [];
  });
}

/** The rules that Zezo's advisor tells players: a service counts once, three parks and ten homes count each. */
export function surroundingsOf(place: Omit<Building, 'item'>, buildings: Building[]): Surroundings {
  const services = new Set<Service>();
  const around = { parks: 0, homes: 0, decorations: 0, factories: 0, cleaned: false, clanBuildings: 0 };
  for (const { item, ...other } of buildings) {
    const away = distance(place, other);
    if (!away) continue;
    const { kind, svc, radius, perk } = item;
    if (svc && away <= radius) {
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
