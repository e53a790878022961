/** What one more building adds to the player's rents, by the rule that the city pays by. */
import { NOT_FOR_SALE } from '../../../records/buildings.ts';
import type { CatalogItem } from '../../../records/city.ts';
import { worthOfLand } from '../../../records/land/land-price.ts';
import { GREEN_CITY } from '../../../records/ordinances.ts';
import { plotKey, zoneXY } from '../../../records/plots.ts';
import { comfort, FIRST_WEEK, placeBonus, rentThere } from '../../../records/rent.ts';
import { apart, type Building, surroundingsOf } from '../../../records/surroundings.ts';
import { myKey } from '../../map/plots/identity.ts';
import { untilItChanges } from '../../map/plots/signatures.ts';
import { type Plot, ZEZO } from '../../map/state.ts';
import { V3 } from '../../map/town.ts';
import { bringsRent, itemAt } from './building-rules.ts';

/** Farther than so many plots, no building reaches. */
const FAR = 8;

/** All that stands in the city, as `surroundingsOf` looks at it. */
export const buildings = untilItChanges(() =>
  Object.values(ZEZO.map).flatMap((tile) => {
    if (!tile.item || !ZEZO.byCode[tile.item]) return [];
    const { x, y, handle, clan } = tile;
    return [{ x, y, item: itemAt(tile), owner: handle.toLowerCase(), clan: clan || null, tile }];
  }),
);

/** How the Mayor's order lets parks and smoke count. */
export function orderNow() {
  return V3.hall?.ordinance === 'green' ? GREEN_CITY : {};
}

/**
 * In per cent: what a home adds to all rents, and anything else to the one shop of the player's that gains most. The city
 * counts only so much of each. Without a plot, a home is for an ordinary one, and the catalogue tells about the rest.
 */
export function gainOf(item: CatalogItem, site: Plot | null) {
  const { me } = ZEZO;
  if (me && item.kind === 'home') return inPerCent(comfortOf(item, site, me.level));
  return me && site ? gainBeside(item, site) : item.perk / 100;
}

/** In per cent: what it adds to the one shop of the player's near it that gains most. Those who live in a home are customers there. */
export function gainBeside(item: CatalogItem, site: Plot) {
  return inPerCent(Math.max(0, ...changesBy(item, site)));
}

/** In per cent: what the smoke of an industry building takes from the one shop of the player's that loses most. */
export function lossBy(item: CatalogItem, site: Plot) {
  return inPerCent(Math.max(0, ...changesBy(item, site).map((change) => -change)));
}

/** What a question before paying tells of a building: in its own words, most promise more rent. */
export function wordsFor(item: CatalogItem, site: Plot) {
  const lifts = item.kind !== 'biz' && (item.perk || item.svc);
  if (!lifts || gainOf(item, site)) return item.blurb;
  return gainBeside(item, site) ? 'Customers for the shops nearby.' : 'No extra rent for now.';
}

function inPerCent(share: number) {
  return Math.round(10_000 * share) / 100;
}

function comfortOf({ perk, lvl }: CatalogItem, site: Plot | null, level: number) {
  const homes = buildings().filter(({ item, owner }) => item.kind === 'home' && owner === myKey());
  const others = homes.filter(({ x, y }) => x !== site?.x || y !== site.y);
  const before = others.map(({ x, y, item }) => ({ perk: item.perk, place: zoneXY(x, y) }));
  const home = { perk, place: site ? zoneXY(site.x, site.y) : ('zezo' as const) };
  // Whoever can't build it yet will have its level by then.
  const then = lvl < NOT_FOR_SALE ? Math.max(level, lvl) : level;
  return comfort([...before, home], then) - comfort(before, then);
}

/** What a new shop's rent is multiplied by once the player is worth so much more by it: their level may rise. */
export function timesAfter(cost: number) {
  const { times = FIRST_WEEK * (V3.market?.mult ?? 1), grown = [] } = ZEZO.me ?? {};
  return grown.findLast(({ by }) => cost >= by)?.times ?? times;
}

/** What a plot adds to the player's worth beside the price of a shop there. */
function landCounted({ x, y }: Plot) {
  if (ZEZO.map[plotKey(x, y)]?.handle.toLowerCase() !== myKey()) return worthOfLand({ x, y });
  return ZEZO.me?.unsettled?.find((plot) => plot.x === x && plot.y === y)?.coins ?? 0;
}

/** What a new shop would bring the player a day on a plot; without one, on any. Guests read what newcomers get. */
export function rentOn(item: CatalogItem, site: Plot | null, upgrades = 0) {
  const times = timesAfter(item.cost + (site ? landCounted(site) : 0));
  if (!site) return Math.round(item.rent * times);
  const shop = { x: site.x, y: site.y, item, owner: myKey(), clan: ZEZO.me?.clan?.tag ?? null };
  return Math.round(rentThere(item, upgrades, surroundingsOf(shop, near(site), orderNow())) * times);
}

/** What each of the player's shops gains by one more building, or loses. */
function changesBy(item: CatalogItem, { x, y }: Plot) {
  const built = { x, y, item, owner: myKey(), clan: null };
  return ownShops().map(({ shop, around }) => {
    const bonusWith = (some: Building[]) => placeBonus(shop.item, surroundingsOf(shop, some, orderNow()));
    // Most are too far off: the catalogue asks for a hundred buildings.
    if (bonusWith([built]) === bonusWith([])) return 0;
    return bonusWith([...around, built]) - bonusWith(around);
  });
}

/** The player's shops, each with what stands around it. */
const ownShops = untilItChanges(() => {
  const shops = buildings().filter(({ tile }) => bringsRent(tile));
  return shops.map((shop) => ({ shop, around: near(shop) }));
});

const known = untilItChanges(() => new Map<string, Building[]>());

/** What may reach a plot. The catalogue asks for each of its shops. */
function near(place: Plot) {
  const key = plotKey(place.x, place.y);
  const found = known().get(key) ?? buildings().filter((other) => apart(place, 1, other, 1) <= FAR);
  known().set(key, found);
  return found;
}
