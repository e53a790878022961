/** Fires, storms, burst pipes and burglaries. */

import { NOT_FOR_SALE } from '../../../records/buildings.ts';
import { CITY_ACCOUNT } from '../../../records/city.ts';
import { DAYS_TO_REPAIR, type Damage } from '../../../records/damage.ts';
import { ISLAND } from '../../../records/plots.ts';
import { type Service, surroundingsOf } from '../../../records/surroundings.ts';
import { DAY } from '../../../records/time.ts';
import { isInsured } from '../../city/coins/agreements/insurance.ts';
import { ownersShare, payOutRent, rentsOf } from '../../city/coins/rents.ts';
import { inCoins } from '../../city/economy/amounts.ts';
import { itemByCode } from '../../city/economy/catalogue.ts';
import {
  AWAY_DAYS,
  BURGLARY_CHANCE,
  causes,
  damageChance,
  isSpared,
  SPARED_DAYS,
} from '../../city/economy/damage.ts';
import { empireOf } from '../../city/empire.ts';
import { type Dice, pick, seededDice } from '../../city/founding/dice.ts';
import { addNews } from '../../city/hall/news.ts';
import { ordinanceOf } from '../../city/hall/ordinance.ts';
import { isBeingPaid, takeOffMarket } from '../../city/markets/listings.ts';
import { inform } from '../../city/players/notices.ts';
import type { BuiltPlot } from '../../city/plots/buildings.ts';
import { buildingsAround } from '../../city/plots/surroundings.ts';
import { tryInSavepoint } from '../../database/batches.ts';
import { type Call, every, type Player, type Reading } from '../../define.ts';
import { aboutDamage } from './ruins.ts';

const UNGUARDED_CHANCE = damageChance(new Set());

export type Site = BuiltPlot & { owner: string; listing: number | null };

interface Owner extends Player {
  account: string | null;
  seen_at: Date | null;
}

/** New and absent players are spared, but not AI players. */
function isSparedFromDamage({ account, created_at, seen_at }: Owner, now: Date) {
  const daysSince = (time: Date | null) => (now.getTime() - (time?.getTime() ?? 0)) / DAY;
  return account !== null && isSpared(daysSince(created_at), daysSince(seen_at));
}

export async function servicesNear(call: Reading, building: BuiltPlot, owner: Player) {
  const item = itemByCode.get(building.item);
  if (!item) return new Set<Service>();
  const place = { ...building, item, owner: owner.id, clan: owner.clan };
  return surroundingsOf(place, await buildingsAround(call, [building])).services;
}

function namesFor({ handle }: Player, { item }: BuiltPlot) {
  return { player: handle, building: itemByCode.get(item)?.name ?? item };
}

/** Damages a building. It pays out its rent, stops earning and is no longer for sale. */
export async function damage(call: Call, owner: Player, building: Site, cause: Damage) {
  if (building.listing !== null) await takeOffMarket(call, building.listing);
  await payOutRent(call, owner, building);
  await call.all`update plots set damaged_at = ${call.now}, damage_kind = ${cause}
    where x = ${building.x} and y = ${building.y}`;
  const isPaidFor = await isInsured(call, building, call.now);
  const names = namesFor(owner, building);
  const more = [
    isPaidFor && ' · the insurance pays',
    building.listing !== null && ' · it is no longer for sale',
  ].filter(Boolean);
  await addNews(call, isPaidFor ? 'insured' : cause, names, building);
  await inform(call, [owner.id], {
    about: aboutDamage(building),
    text: `🧯 Your ${names.building} is damaged · repair it within ${DAYS_TO_REPAIR} days${more.join('')}`,
    screen: 'repair',
    world: 0,
    until: new Date(call.now.getTime() + DAYS_TO_REPAIR * DAY),
  });
}

/** Burglars take the uncollected rent of a shop, unless there are police nearby. */
export async function breakIn(call: Call, owner: Player, shop: BuiltPlot) {
  const isGuarded = (await servicesNear(call, shop, owner)).has('police');
  const names = namesFor(owner, shop);
  await addNews(call, isGuarded ? 'police' : 'burglary', names, shop);
  if (isGuarded) return;
  const { businesses } = await rentsOf(call, owner, await empireOf(call, owner), shop);
  const stolen = ownersShare(businesses, 'waiting');
  await call.all`update plots set rent_from = ${call.now} where x = ${shop.x} and y = ${shop.y}`;
  if (!stolen) return;
  await inform(call, [owner.id], {
    about: `burglary ${call.now.toISOString()}`,
    text: `🦹 Burglars took ${inCoins(stolen)} of rent from your ${names.building} · a police station nearby keeps them away`,
    screen: 'emp',
    world: 0,
  });
}

/** Homes and shops in the main city, except trophies and the city's own buildings. */
function buildingsAtRisk(call: Call) {
  return call.all<Site>`select plots.* from plots
    join items on code = item join players on players.id = owner
    where items.kind in ('home', 'biz') and lvl < ${NOT_FOR_SALE} and x < ${ISLAND} and damaged_at is null
      and coalesce(ready_at <= ${call.now}, true)
      and handle <> ${CITY_ACCOUNT} order by x, y`;
}

/** Decides by chance whether a building is damaged. `risk` is the part that the Mayor's ordinance leaves. */
async function rollDice(call: Call, building: Site, dice: Dice, risk: number) {
  const [burglar, accident, cause] = [24 * dice(), 24 * dice(), pick(causes, dice)];
  const isRobbed = building.rent_from !== null && burglar < risk * BURGLARY_CHANCE;
  const share = cause === 'fire' ? risk : 1;
  if (!isRobbed && accident >= share * UNGUARDED_CHANCE) return;
  await tryInSavepoint(call, `damage building ${building.building}`, async () => {
    const owner = await call.one<Owner>`select players.*,
      (select max(used_at) from sessions where sessions.account = players.account) as seen_at
    from players where id = ${building.owner}`;
    if (!owner || isSparedFromDamage(owner, call.now)) return;
    if (isRobbed) return breakIn(call, owner, building);
    // A player who is paying for the building has to get it as they saw it.
    if (building.listing !== null && (await isBeingPaid(call, owner))) return;
    if (accident < share * damageChance(await servicesNear(call, building, owner)))
      await damage(call, owner, building, cause);
  });
}

/** Extends the insurances of absent players, who are spared from damage. */
function extendInsurances(call: Call) {
  const daysAgo = (days: number) => new Date(call.now.getTime() - days * DAY);
  return call.all`update insurances set until = until + interval '1 hour' from plots join players on players.id = owner
    where plots.building = insurances.building and until > ${call.now}
      and account is not null and created_at <= ${daysAgo(SPARED_DAYS)}
      and not exists (select from sessions where sessions.account = players.account and used_at >= ${daysAgo(AWAY_DAYS)})`;
}

/** Runs every hour, but the chances are those of a whole day. */
export const mishaps = every(60 * 60, async (call) => {
  await extendInsurances(call);
  const dice = seededDice(Math.floor(call.now.getTime() / 1000) % 1_000_000);
  const { damage: risk = 1 } = await ordinanceOf(call);
  for (const building of await buildingsAtRisk(call)) await rollDice(call, building, dice, risk);
});
