/** A building with all its plots, or an empty plot. */

import { missingKorl } from '../../../records/buildings.ts';
import type { CatalogItem } from '../../../records/city.ts';
import { whyNotTakeOver } from '../../../records/land/land-sale.ts';
import { ISLAND } from '../../../records/plots.ts';
import { whyNotOnIsland } from '../../../records/worlds/island.ts';
import type { Call, Player, Reading } from '../../define.ts';
import { coinsFor } from '../coin-prices.ts';
import { isPartBeingPaid } from '../coins/agreements/parts.ts';
import { bonusPeriods } from '../coins/bonus-periods.ts';
import { rentsOf } from '../coins/rents.ts';
import { countForTournament } from '../contests/tournament-growth.ts';
import { buildingWorth } from '../economy/buildings.ts';
import { islandPrice } from '../economy/land.ts';
import { levelOf } from '../economy/levels.ts';
import { dailyRent } from '../economy/rent.ts';
import { empireOf } from '../empire.ts';
import { islandPlotsOf } from '../land/island.ts';
import { pricesOf, registerFor } from '../land/land-register.ts';
import { footprint, itemOn, type Plot } from '../plots/buildings.ts';
import { keyOf, type Point } from '../plots/ground.ts';
import { surroundingsFor } from '../plots/surroundings.ts';
import { changeOwner } from '../plots/take-down.ts';

export interface Property {
  /** The plot with the building's code. */
  front: Plot;
  points: Point[];
  item: CatalogItem | undefined;
}

export function propertyOf(front: Plot): Property {
  if (front.item === null) return { front, points: [front], item: undefined };
  return { front, points: footprint(front), item: itemOn(front) };
}

export function isOnIsland({ front }: Property) {
  return front.x >= ISLAND;
}

export function buildingWorthOf({ front, item }: Property) {
  return item && front.item !== null ? buildingWorth(item, front.upg) : 0;
}

/** The state of a property, for checking later that the buyer gets what they saw. */
export interface PropertyState {
  item: string | null;
  building: number | null;
  worth: number;
  /** The partners' part of the rent, in per cent. */
  shared: number;
}

export async function stateOf(call: Reading, property: Property): Promise<PropertyState> {
  const { item } = property.front;
  const building = property.front.item === null ? null : property.front.building;
  const parts = await call.one<{ pct: number }>`select coalesce(sum(pct), 0)::int as pct from partners
    where building = ${building} and since is not null`;
  return { item, building, worth: buildingWorthOf(property), shared: parts?.pct ?? 0 };
}

/** Buyers mustn't pay for a tower and get an empty plot. */
export function isAsGood(current: PropertyState, shown: PropertyState) {
  const isSame = current.item === shown.item && current.building === shown.building;
  return isSame && current.worth >= shown.worth && current.shared <= shown.shared;
}

/** The city's price for this player. Owned property counts as if they bought it again. */
export async function worthFor(call: Reading, player: Player, property: Property) {
  const { points } = property;
  const sold = new Set(points.map(keyOf));
  const others = (plots: readonly Point[]) => plots.filter((plot) => !sold.has(keyOf(plot)));
  if (isOnIsland(property)) {
    const { length } = others((await islandPlotsOf(call, player)).owned);
    const korl = points.reduce((sum, _, index) => sum + islandPrice(length + index), 0);
    return buildingWorthOf(property) + (await coinsFor(call, korl));
  }
  const register = await registerFor(call, player, points);
  const prices = pricesOf(points, { ...register, own: others(register.owned) });
  return prices.reduce((sum, price) => sum + price, buildingWorthOf(property));
}

/** The daily rent of a shop for sale, with this player's bonuses. */
export async function rentFor(call: Reading, player: Player, property: Property) {
  const { front, item } = property;
  if (!item || front.item === null) return 0;
  const land = await call.one<{ worth: number }>`select sum(land)::bigint as worth
    from plots where listing = ${front.listing} or deed = ${front.deed ?? null}`;
  const empire = await empireOf(call, player);
  const value = empire.value + buildingWorthOf(property) + (land?.worth ?? 0);
  const projected = { ...empire, value, level: levelOf(value) };
  const { comfort } = await rentsOf(call, player, projected, front);
  const periods = await bonusPeriods(call, player, projected, comfort);
  const current = periods.findLast(({ from }) => from <= call.now.getTime());
  const surroundings = await surroundingsFor(call, player, [front]);
  return current ? dailyRent(item, front.upg, surroundings({ ...front, item }), current.all) : 0;
}

/** Returns the code of a refusal at any price, or null. */
export async function whyNotOwn(call: Reading, buyer: Player, property: Property) {
  const { front, points, item } = property;
  // A partner who buys the business loses their part. Another player mustn't be paying for it.
  if (front.item !== null && (await isPartBeingPaid(call, front, buyer))) return 'listing_busy';
  const empire = await empireOf(call, buyer);
  if (item && empire.level < item.lvl) return 'level_low';
  if (item && missingKorl(item, empire.perks.hold)) return 'holder_only';
  if (isOnIsland(property)) return whyNotOnIsland(points, await islandPlotsOf(call, buyer, points), empire);
  return whyNotTakeOver(points, await registerFor(call, buyer, points));
}

/** The seller gets the uncollected rent. `paid` stays the same, as refunds depend on what the city was paid. */
export async function transferProperty(call: Call, buyer: Player, { front, points }: Property) {
  if (front.item !== null) await changeOwner(call, front, buyer);
  const plots = JSON.stringify(points.map(({ x, y }) => ({ x, y })));
  await call.all`update vehicles set x = null, y = null
    where (x, y) in (select x, y from json_to_recordset(${plots}) as sold (x int, y int))`;
  await call.all`update plots set owner = ${buyer.id}, listing = null, stands_since = ${call.now},
      rent_from = case when rent_from is not null then ${call.now}::timestamptz end
    where (x, y) in (select x, y from json_to_recordset(${plots}) as sold (x int, y int))`;
  // Property that was only left with a friend doesn't count as growth.
  await countForTournament(call, buyer.id, { played: 0, invested: 0 });
}
