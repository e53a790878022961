/** Everything around a plot that changes the rent of a business there. */
import type { CatalogItem } from './city.ts';
import { type Zone, zoneXY } from './plots.ts';

export type Service = NonNullable<CatalogItem['svc']>;

interface Point {
  x: number;
  y: number;
}

/** A building, located by its plot with the largest x and y. */
export interface Building extends Point {
  item: CatalogItem;
  owner: string;
  /** The owner's clan, by id or by tag. */
  clan: number | string | null;
}

export interface Surroundings {
  place: Zone;
  /** Open services that reach the plot. */
  services: ReadonlySet<Service>;
  parks: number;
  /** Homes of all owners within `HOMES_WITHIN` plots. */
  homes: number;
  /** The sum of the perks of adjacent decorations. */
  decorations: number;
  /** Factories that reach the plot, and whether a park or the Mayor halves their smoke. */
  factories: number;
  cleaned?: boolean;
  /** Adjacent buildings of clan mates. */
  clanBuildings: number;
  /** Whether a player has worked a shift here in the last 8 hours. */
  worked?: boolean | undefined;
}

export const HOMES_WITHIN = 2;

/** The distance between the edges of two buildings, in plots: 1 if they touch, less if they overlap. */
export function edgeDistance(one: Point, size: number, other: Point, otherSize: number) {
  const columns = Math.max(one.x - size - other.x, other.x - otherSize - one.x);
  const rows = Math.max(one.y - size - other.y, other.y - otherSize - one.y);
  return Math.max(columns, rows) + 1;
}

/** Several services of one kind count once. The page's Zezo advisor explains these rules. */
export function surroundingsOf(
  place: Building,
  buildings: Building[],
  { parkReach = 0, smoke = 1 }: { parkReach?: number; smoke?: number } = {},
): Surroundings {
  const services = new Set<Service>();
  const around = { parks: 0, homes: 0, decorations: 0, factories: 0, cleaned: smoke < 1, clanBuildings: 0 };
  for (const other of buildings) {
    const away = edgeDistance(place, place.item.size, other, other.item.size);
    if (away < 1) continue;
    const { kind, svc, radius, perk } = other.item;
    if (svc && away <= radius + (svc === 'park' ? parkReach : 0)) {
      if (svc === 'industry') around.factories++;
      else if (svc === 'park') around.parks++;
      else services.add(svc);
    }
    if (kind === 'home' && away <= HOMES_WITHIN) around.homes++;
    if (away > 1) continue;
    if (kind === 'deco') around.decorations += perk;
    if (svc === 'park') around.cleaned = true;
    if (place.clan && other.clan === place.clan && other.owner !== place.owner) around.clanBuildings++;
  }
  return { place: zoneXY(place.x, place.y), services, ...around };
}
