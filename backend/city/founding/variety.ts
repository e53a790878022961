/** Replaces AI players' buildings if the same one already stands nearby. */

import { NOT_FOR_SALE } from '../../../records/buildings.ts';
import type { CatalogItem } from '../../../records/city.ts';
import { isDesigned } from '../../../records/houses/painted-houses.ts';
import { itemByCode } from '../economy/catalogue.ts';
import { levelOf } from '../economy/levels.ts';
import { keyOf, type Point } from '../plots/ground.ts';
import { worthOf } from './estates.ts';
import { codesAt, type Site } from './sites.ts';

/** The distance between two equal buildings, in plots. Large ones need more, as they are visible from afar. */
const MIN_DISTANCE = 2;
const MIN_DISTANCE_LARGE = 5;
const LARGE_COST = 120_000;
/** The highest ratio between the prices of both buildings. */
const MAX_PRICE_RATIO = 3;

const forSale = [...itemByCode.values()].filter(({ lvl, hold_min }) => lvl < NOT_FOR_SALE && !hold_min);

/** The owners' levels stay the same. */
export function avoidRepeats(homes: Site[][]): Site[][] {
  const standing = new Map(homes.flat().map((site) => [keyOf(site), site.item.code]));
  return homes.map((home) => {
    const level = levelOf(worthOf(home));
    const varied = [...home];
    for (const [index, site] of home.entries()) {
      if (site.item.kind === 'deco' || !hasTwin(site, site.item, standing)) continue;
      const item = alternatives(site, level).find(
        (other) =>
          !hasTwin(site, other, standing) &&
          levelOf(worthOf(varied.with(index, { ...site, item: other }))) === level,
      );
      if (!item) continue;
      varied[index] = { ...site, item };
      standing.set(keyOf(site), item.code);
    }
    return varied;
  });
}

function hasTwin({ x, y }: Point, { code, cost }: CatalogItem, standing: ReadonlyMap<string, string>) {
  const reach = cost > LARGE_COST ? MIN_DISTANCE_LARGE : MIN_DISTANCE;
  for (let column = x - reach; column <= x + reach; column++)
    for (let row = y - reach; row <= y + reach; row++)
      if ((column !== x || row !== y) && standing.get(keyOf({ x: column, y: row })) === code) return true;
  return false;
}

/** Buildings that suit the district come first. */
function alternatives(site: Site, level: number) {
  const { kind, zone, size, svc, cost } = site.item;
  const suitable = new Set([...site.choices, ...codesAt(site)]);
  const dearer = (item: CatalogItem) => Math.abs(Math.log(item.cost / cost));
  const rank = (item: CatalogItem) => dearer(item) + (suitable.has(item.code) ? 0 : 1);
  return forSale
    .filter((item) => item.kind === kind && item.zone === zone && item.size === size && item.svc === svc)
    .filter(
      (item) =>
        item.lvl <= level && item.cost && dearer(item) < Math.log(MAX_PRICE_RATIO) && !isDesigned(item),
    )
    .sort((one, other) => rank(one) - rank(other));
}
