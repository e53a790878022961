/** Lets neighbours build something else than what stands around them already. */

import { NOT_FOR_SALE } from '../../../records/buildings.ts';
import type { CatalogItem } from '../../../records/city.ts';
import { isDesigned } from '../../../records/houses/painted-houses.ts';
import { itemByCode } from '../economy/catalogue.ts';
import { levelOf } from '../economy/levels.ts';
import { keyOf, type Point } from '../plots/ground.ts';
import { worthOf } from './estates.ts';
import { codesAt, type Site } from './sites.ts';

/** So many plots around a building have no other one like it; those around a great one more, as it's seen from afar. */
const AROUND = 2;
const AROUND_GREAT = 5;
const GREAT = 120_000;
/** What they build instead costs at most so many times more, or less. */
const DEARER = 3;

const forSale = [...itemByCode.values()].filter(({ lvl, hold_min }) => lvl < NOT_FOR_SALE && !hold_min);

/** Nobody's level changes by it. */
export function vary(homes: Site[][]): Site[][] {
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
  const reach = cost > GREAT ? AROUND_GREAT : AROUND;
  for (let column = x - reach; column <= x + reach; column++)
    for (let row = y - reach; row <= y + reach; row++)
      if ((column !== x || row !== y) && standing.get(keyOf({ x: column, y: row })) === code) return true;
  return false;
}

/** What may stand here and costs about as much, before all what suits the district. */
function alternatives(site: Site, level: number) {
  const { kind, zone, size, svc, cost } = site.item;
  const suits = new Set([...site.choices, ...codesAt(site)]);
  const dearer = (item: CatalogItem) => Math.abs(Math.log(item.cost / cost));
  const rank = (item: CatalogItem) => dearer(item) + (suits.has(item.code) ? 0 : 1);
  return forSale
    .filter((item) => item.kind === kind && item.zone === zone && item.size === size && item.svc === svc)
    .filter((item) => item.lvl <= level && item.cost && dearer(item) < Math.log(DEARER) && !isDesigned(item))
    .sort((one, other) => rank(one) - rank(other));
}
