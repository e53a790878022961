/** Orders buildings, from the catalogue or from a player's design. */

import { missingKorl, NOT_FOR_SALE } from '../../../records/buildings.ts';
import type { CatalogItem } from '../../../records/city.ts';
import { isDesigned } from '../../../records/houses/painted-houses.ts';
import { HOUR } from '../../../records/time.ts';
import { recordDiscount } from '../../city/coins/agreements/first-shop-discounts.ts';
import { markEarlyShops } from '../../city/coins/starter-boost.ts';
import { recordAction } from '../../city/earning/doings.ts';
import { itemByCode } from '../../city/economy/catalogue.ts';
import { empireOf } from '../../city/empire.ts';
import { addBuildingNews } from '../../city/hall/news.ts';
import { reservedCoins } from '../../city/land/first-shop.ts';
import { type BuildingState, needPlace, newBuilding, placeBuilding } from '../../city/plots/buildings.ts';
import { constructionFor } from '../../city/plots/construction.ts';
import type { Point } from '../../city/plots/ground.ts';
import { type Call, ledger, need, type Player } from '../../define.ts';
import { priceFor } from './first-shop.ts';

export const buildingCoins = ledger({
  building: { paidFor: 'build' },
  'house redesigned': { paidFor: 'build' },
  upgrade: { paidFor: 'upgrade' },
});

/** A player's very first shop opens at once, and has already earned rent for this time. */
const FIRST_RENT_MS = 4 * HOUR;

/** Refuses houses that players design themselves, as they are ordered with their design. */
export function itemForSale(code: string) {
  const item = itemByCode.get(code);
  need(item && item.lvl < NOT_FOR_SALE && !isDesigned(item), 'bad_item');
  return item;
}

/** Starts construction on the player's empty plots. The first plot gets the building's code. */
export async function build(
  call: Call,
  me: Player,
  item: CatalogItem,
  points: Point[],
  design?: Partial<BuildingState>,
) {
  need(me.balance >= 0, 'in_debt');
  const { level, perks } = await empireOf(call, me);
  need(level >= item.lvl, 'level_low');
  need(!missingKorl(item, perks.hold), 'holder_only');
  await needPlace(call, item, points);
  const price = await priceFor(call, me, item, points);
  const building = { ...newBuilding(item, call.now), ...design };
  const isFirstShop = item.kind === 'biz' && !me.earned && (await reservedCoins(call, me.id));
  if (isFirstShop) building.rent_from = new Date(call.now.getTime() - FIRST_RENT_MS);
  else Object.assign(building, constructionFor('build', item.cost, call.now));
  await markEarlyShops(call, me.id);
  await placeBuilding(call, points, building);
  if (price) await call.pay(me.id, -price, 'building');
  if (price < item.cost && points[0]) await recordDiscount(call, points[0], item.cost - price);
  await recordAction(call, me, 'build');
  await addBuildingNews(call, me, item, points[0]);
  return true;
}
