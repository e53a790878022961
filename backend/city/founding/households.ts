/** Lets a household buy what is planned on its estate, as far as its level allows. */

import { MAX_UPGRADES, needsRoad, upgradeCost } from '../../../records/buildings.ts';
import type { CatalogItem } from '../../../records/city.ts';
import { neighbourhoodLimit } from '../../../records/land/land-sale.ts';
import { itemByCode } from '../economy/catalogue.ts';
import { levelOf, plotLimit } from '../economy/levels.ts';
import { blocksOf, landOf, worthOf } from './estates.ts';
import type { Site } from './sites.ts';

/** Cheaper buildings, for households that can't afford the planned ones. */
const CHEAP_BUILDINGS =
  'cabin ck_cottage house ck_family ck_twostory villa ck_modern ck_shop coffee bakery restaurant gym in_watertower in_containers in_warehouse in_solar factory flowers t_bush d_hedge tree t_round park'.split(
    ' ',
  );

function improveCheapest(sites: Site[]) {
  const [site] = sites
    .filter(({ item, upgrades }) => item.kind === 'biz' && upgrades < MAX_UPGRADES)
    .sort((a, b) => upgradeCost(a.item, a.upgrades) - upgradeCost(b.item, b.upgrades));
  if (site) site.upgrades++;
  return site !== undefined;
}

/** One of the three most expensive buildings of this kind that the level allows. */
function nextBest({ item, choices, x, y }: Site, level: number): CatalogItem | undefined {
  function affordable(codes: string[]) {
    return codes
      .map((code) => itemByCode.get(code) as CatalogItem)
      .filter((other) => other.kind === item.kind && other.svc === item.svc && other.size === item.size)
      .filter(({ lvl }) => lvl <= level);
  }
  const suitable = affordable(choices);
  const options = (suitable.length ? suitable : affordable(CHEAP_BUILDINGS))
    .sort((a, b) => b.cost - a.cost)
    .slice(0, 3);
  return options[(x + 2 * y) % options.length];
}

/** Upgrades shops to reach the next level, and replaces what stays out of reach. */
function buy(wishes: Site[]): Site[] {
  const sites: Site[] = [];
  for (const wish of wishes.toSorted((a, b) => a.item.lvl - b.item.lvl || b.item.cost - a.item.cost)) {
    while (levelOf(worthOf(sites)) < wish.item.lvl && improveCheapest(sites));
    const level = levelOf(worthOf(sites));
    const item = wish.item.lvl <= level ? wish.item : nextBest(wish, level);
    if (item) sites.push({ ...wish, item });
  }
  return sites;
}

/** If the household's level allows too little, gives up distant land first, then gardens. */
export function settle(wishes: Site[]): Site[] {
  const sites = buy(wishes);
  const isCrowded = () => landOf(sites) > plotLimit(levelOf(worthOf(sites)));
  const isScattered = () => blocksOf(sites).length > neighbourhoodLimit(levelOf(worthOf(sites)));
  while ((isCrowded() || isScattered()) && improveCheapest(sites));
  if (isScattered()) {
    const farthest = blocksOf(sites).at(-1);
    return settle(wishes.filter(({ block }) => block !== farthest));
  }
  if (!isCrowded()) return sites;
  const spare = wishes.find(({ item }) => !needsRoad(item)) ?? wishes[0];
  return settle(wishes.filter((wish) => wish !== spare));
}
