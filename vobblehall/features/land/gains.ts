/** Computes what another building adds to the player's rents, by the same rules as the server. */
import { NOT_FOR_SALE } from '../../../records/buildings.ts';
import type { CatalogItem } from '../../../records/city.ts';
import { worthOfLand } from '../../../records/land/land-price.ts';
import { GREEN_CITY } from '../../../records/ordinances.ts';
import { plotKey, zoneXY } from '../../../records/plots.ts';
import { comfort, FIRST_WEEK, placeBonus, rentThere } from '../../../records/rent.ts';
import { type Building, edgeDistance, surroundingsOf } from '../../../records/surroundings.ts';
import { myKey } from '../../map/plots/identity.ts';
import { cachedPerCity } from '../../map/plots/signatures.ts';
import { type Plot, ZEZO } from '../../map/state.ts';
import { V3 } from '../../map/town.ts';
import { itemAt, paysRent } from './building-rules.ts';

/** No building has an effect beyond this distance, in plots. */
const MAX_REACH = 8;

/** All buildings in the city, as `surroundingsOf` needs them. */
export const buildings = cachedPerCity(() =>
  Object.values(ZEZO.map).flatMap((tile) => {
    if (!tile.item || !ZEZO.byCode[tile.item]) return [];
    const { x, y, handle, clan } = tile;
    return [{ x, y, item: itemAt(tile), owner: handle.toLowerCase(), clan: clan || null, tile }];
  }),
);

/** The Mayor's order changes the effect of parks and smoke. */
export function mayorsOrder() {
  return V3.hall?.ordinance === 'green' ? GREEN_CITY : {};
}

/**
 * Returns the gain in per cent: for a home on all rents, for others on the player's shop that gains most. Without a
 * plot, a home counts as in an ordinary district, and others by their catalogue entry.
 */
export function gainOf(item: CatalogItem, site: Plot | null) {
  const { me } = ZEZO;
  if (me && item.kind === 'home') return toPercent(comfortOf(item, site, me.level));
  return me && site ? gainBeside(item, site) : item.perk / 100;
}

/** Returns the gain in per cent for the player's shop that gains most. Residents of a home are customers there. */
export function gainBeside(item: CatalogItem, site: Plot) {
  return toPercent(Math.max(0, ...changesBy(item, site)));
}

/** Returns the loss in per cent, for the player's shop that suffers most from smoke. */
export function lossBy(item: CatalogItem, site: Plot) {
  return toPercent(Math.max(0, ...changesBy(item, site).map((change) => -change)));
}

/** Describes a building before the player pays. Most catalogue texts promise more rent, which may not be true here. */
export function descriptionFor(item: CatalogItem, site: Plot) {
  const lifts = item.kind !== 'biz' && (item.perk || item.svc);
  if (!lifts || gainOf(item, site)) return item.blurb;
  return gainBeside(item, site) ? 'Customers for the shops nearby.' : 'No extra rent for now.';
}

function toPercent(share: number) {
  return Math.round(10_000 * share) / 100;
}

function comfortOf({ perk, lvl }: CatalogItem, site: Plot | null, level: number) {
  const homes = buildings().filter(({ item, owner }) => item.kind === 'home' && owner === myKey());
  const others = homes.filter(({ x, y }) => x !== site?.x || y !== site.y);
  const existing = others.map(({ x, y, item }) => ({ perk: item.perk, place: zoneXY(x, y) }));
  const home = { perk, place: site ? zoneXY(site.x, site.y) : ('zezo' as const) };
  // Players who can't build it yet will have its level by then.
  const levelThen = lvl < NOT_FOR_SALE ? Math.max(level, lvl) : level;
  return comfort([...existing, home], levelThen) - comfort(existing, levelThen);
}

/**
 * The factor of all bonuses on the rent of a new shop. An expensive shop can end the starter boost, or raise the level.
 */
export function rentMultiplierAfter(cost: number) {
  const { times = FIRST_WEEK * (V3.market?.mult ?? 1), grown = [] } = ZEZO.me ?? {};
  return grown.findLast(({ by }) => cost >= by)?.times ?? times;
}

/** What a shop on this plot adds to the player's net worth on top of its price. */
function landValue({ x, y }: Plot) {
  if (ZEZO.map[plotKey(x, y)]?.handle.toLowerCase() !== myKey()) return worthOfLand({ x, y });
  return ZEZO.me?.unsettled?.find((plot) => plot.x === x && plot.y === y)?.coins ?? 0;
}

/** What a new shop would bring the player a day on a plot; without one, on any. Guests read what newcomers get. */
export function rentOn(item: CatalogItem, site: Plot | null, upgrades = 0) {
  const times = rentMultiplierAfter(item.cost + (site ? landValue(site) : 0));
  if (!site) return Math.round(item.rent * times);
  const shop = { x: site.x, y: site.y, item, owner: myKey(), clan: ZEZO.me?.clan?.tag ?? null };
  return Math.round(
    rentThere(item, upgrades, surroundingsOf(shop, buildingsNear(site), mayorsOrder())) * times,
  );
}

function changesBy(item: CatalogItem, { x, y }: Plot) {
  const built = { x, y, item, owner: myKey(), clan: null };
  return ownShops().map(({ shop, around }) => {
    const bonusWith = (nearby: Building[]) =>
      placeBonus(shop.item, surroundingsOf(shop, nearby, mayorsOrder()));
    // Skips shops that are too far away, as the catalogue asks for a hundred buildings.
    if (bonusWith([built]) === bonusWith([])) return 0;
    return bonusWith([...around, built]) - bonusWith(around);
  });
}

const ownShops = cachedPerCity(() => {
  const shops = buildings().filter(({ tile }) => paysRent(tile));
  return shops.map((shop) => ({ shop, around: buildingsNear(shop) }));
});

const cache = cachedPerCity(() => new Map<string, Building[]>());

/** Buildings that may affect a plot. Cached, as the catalogue asks for each of its shops. */
function buildingsNear(place: Plot) {
  const key = plotKey(place.x, place.y);
  const found =
    cache().get(key) ?? buildings().filter((other) => edgeDistance(place, 1, other, 1) <= MAX_REACH);
  cache().set(key, found);
  return found;
}
