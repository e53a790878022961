import type { ParkCatalogItem } from '../../../../records/worlds/zire-vivi/catalogue.ts';
import type { ParkItem } from '../../../../records/worlds/zire-vivi/park.ts';
import { fairPrice } from '../../../../records/worlds/zire-vivi/visitors.ts';

/** Ratings from 0 to 10, and the price in coins that guests find fair. */
export interface RideRating {
  excitement: number;
  intensity: number;
  nausea: number;
  /** The total fun of the scenery around it. */
  scenery: number;
  fair: number;
}

/** The intensity of rides, and the fraction of it that causes nausea, by their code. */
const FAMILIES: [codes: RegExp, intensity: number, stomach: number][] = [
  [/coaster/, 7.6, 0.6],
  [/topspin|twister|pirateship|spacerings|chairswing/, 5.8, 0.9],
  [/gokarts|motionsim/, 5.8, 0.35],
  [/rapids|haunted|obstower|spiralslide/, 3.6, 0.35],
  [/./, 2.2, 0.35],
];
const MAX_RATING = 10;

export function rideRating(
  items: readonly ParkItem[],
  byCode: ReadonlyMap<string, ParkCatalogItem>,
  { x, y }: ParkItem,
  { code, kind, fun, need, w, h }: ParkCatalogItem,
): RideRating {
  const isNear = (item: ParkItem) => Math.abs(item.x - x) <= w + 2 && Math.abs(item.y - y) <= h + 2;
  const around = items.filter((item) => byCode.get(item.code)?.kind === 'decor' && isNear(item));
  const scenery = around.reduce((sum, item) => sum + (byCode.get(item.code)?.fun ?? 1), 0);
  const [, intensity = 0, stomach = 0] = FAMILIES.find(([codes]) => codes.test(code)) ?? [];
  const size = w * h >= 6 ? 0.6 : 0;
  const excitement = Math.min(MAX_RATING, (fun ?? 5) / 4.2 + Math.min(2.5, 0.12 * scenery) + size);
  return {
    excitement,
    intensity,
    nausea: intensity * stomach,
    scenery,
    fair: Math.round(fairPrice({ code, kind, fun, need })),
  };
}
