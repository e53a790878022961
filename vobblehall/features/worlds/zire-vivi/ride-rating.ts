import type { ParkCatalogItem } from '../../../../records/worlds/zire-vivi/catalogue.ts';
import type { ParkItem } from '../../../../records/worlds/zire-vivi/park.ts';
import { fairPrice } from '../../../../records/worlds/zire-vivi/visitors.ts';

/** What riding is like, each from 0 to 10, and what guests find a fair price for it, in coins. */
export interface RideRating {
  excitement: number;
  intensity: number;
  nausea: number;
  /** What the scenery around it adds up to. */
  scenery: number;
  fair: number;
}

/** How intense a ride is, and how much of that goes to the stomach, by what its code names. */
const FAMILIES: [codes: RegExp, intensity: number, stomach: number][] = [
  [/coaster/, 7.6, 0.6],
  [/topspin|twister|pirateship|spacerings|chairswing/, 5.8, 0.9],
  [/gokarts|motionsim/, 5.8, 0.35],
  [/rapids|haunted|obstower|spiralslide/, 3.6, 0.35],
  [/./, 2.2, 0.35],
];
const MOST = 10;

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
  const excitement = Math.min(MOST, (fun ?? 5) / 4.2 + Math.min(2.5, 0.12 * scenery) + size);
  return {
    excitement,
    intensity,
    nausea: intensity * stomach,
    scenery,
    fair: Math.round(fairPrice({ code, kind, fun, need })),
  };
}
