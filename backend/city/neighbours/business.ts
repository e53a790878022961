/** AI players sell and buy property, so that the market is never empty and every seller finds a buyer in the end. */
import { NOT_FOR_SALE } from '../../../records/buildings.ts';
import { blockOf, ISLAND } from '../../../records/plots.ts';
import { DAY, HOUR } from '../../../records/time.ts';
import { business } from '../../content/neighbours/manners.ts';
import { type Call, every, once, type Player } from '../../define.ts';
import { isTaken } from '../coins/reservations.ts';
import { roundTo } from '../economy/amounts.ts';
import { type Dice, pick, seededDice, shuffled } from '../founding/dice.ts';
import {
  buyForCoins,
  type Listing,
  listingOf,
  putOnMarket,
  scarceOf,
  whyNotBuy,
} from '../markets/listings.ts';
import { buildingWorthOf, type Property, propertyOf } from '../markets/property.ts';
import type { Plot } from '../plots/buildings.ts';
import { worthOfLand } from '../plots/ground.ts';
import { aiPlayersOf } from './neighbours.ts';

/** After this many days, AI players offer something else. */
const LISTING_DAYS = 3;
/** Owners with fewer plots don't sell. */
const MIN_PLOTS = 4;

/** Property of AI players who aren't selling anything yet. */
async function spareProperty(call: Call, aiPlayers: string[]) {
  const fronts = await call.all<Plot & { owner: string }>`select * from plots
    where item is not null and damaged_at is null and coalesce(ready_at <= ${call.now}, true)
      and x < ${ISLAND} and owner in (
      select owner from plots where owner = any(${aiPlayers})
      group by owner having count(*) >= ${MIN_PLOTS} and count(listing) = 0
    ) order by x, y`;
  const clans = await call.all<{ block: number }>`select block from clans where block is not null`;
  const closed = new Set(clans.map(({ block }) => block));
  return fronts
    .filter(({ x, y }) => !closed.has(blockOf(x, y)))
    .map((front) => ({ ...propertyOf(front), owner: front.owner }))
    .filter(({ item }) => item && item.kind !== 'deco' && item.lvl < NOT_FOR_SALE);
}

function askingPrice(property: Property, dice: Dice) {
  const [least = 1, most = 1] = business.sellsAt;
  const land = property.points.reduce((sum, point) => sum + worthOfLand(point), 0);
  return roundTo(100, (land + buildingWorthOf(property)) * (least + (most - least) * dice()));
}

async function offerProperty(call: Call, aiPlayers: Player[], dice: Dice) {
  const ids = aiPlayers.map(({ id }) => id);
  const since = new Date(call.now.getTime() - LISTING_DAYS * DAY);
  await call.all`update plots set listing = null
    where listing in (select id from plot_listings where seller = any(${ids}) and listed_at < ${since})`;
  const open =
    await call.all`select distinct listing from plots where listing is not null and owner = any(${ids})`;
  let spare = await spareProperty(call, ids);
  for (let offers = open.length; offers < business.forSale && spare.length; offers++) {
    const { owner, ...property } = pick(spare, dice);
    const seller = aiPlayers.find(({ id }) => id === owner);
    if (seller) await putOnMarket(call, seller, property, { price: askingPrice(property, dice), korl: null });
    spare = spare.filter((other) => other.owner !== owner);
  }
}

/** Players' listings that are old enough, and too cheap for any trick. */
async function bargains(call: Call, aiPlayers: string[]) {
  const [soonest = 0, latest = 0] = business.buysAfter;
  const offers = await call.all<{ id: number; price: number; paid: number; listed_at: Date }>`
    select id, price, listed_at, sum(paid) as paid from plot_listings join plots on listing = id
    where price > 0 and seller <> all(${aiPlayers}) group by id
    having bool_and(damaged_at is null)
      and count(*) filter (where building in (select building from partners)) = 0 order by listed_at`;
  const found: Listing[] = [];
  for (const { id, price, paid, listed_at } of offers) {
    const patience = soonest + (latest - soonest) * seededDice(id)();
    if (call.now.getTime() - listed_at.getTime() < patience * HOUR) continue;
    const listing = await listingOf(call, id);
    const isCheap = price <= business.buysAt * (paid + buildingWorthOf(listing.property));
    if (isCheap) found.push(listing);
  }
  return found;
}

async function buyProperty(call: Call, aiPlayers: Player[], dice: Dice) {
  const ids = aiPlayers.map(({ id }) => id);
  const today = new Date(call.now.getTime() - DAY);
  const bought =
    await call.all`select id from plot_listings where sold_at > ${today} and buyer = any(${ids})`;
  if (bought.length >= business.buysADay) return;
  for (const listing of await bargains(call, ids)) {
    const wealthy = aiPlayers.filter(({ balance }) => balance >= 2 * listing.price);
    for (const buyer of shuffled(wealthy, dice)) {
      if ((await isTaken(call, buyer, scarceOf(listing))) || (await whyNotBuy(call, buyer, listing)))
        continue;
      return buyForCoins(call, buyer, listing);
    }
  }
}

export const firstOffers = once(async (call) => offerProperty(call, await aiPlayersOf(call), seededDice(1)));

export const propertyTrade = every(30 * 60, async (call) => {
  const aiPlayers = await aiPlayersOf(call);
  const dice = seededDice(Math.floor(call.now.getTime() / 1000) % 1_000_000);
  await buyProperty(call, aiPlayers, dice);
  await offerProperty(call, aiPlayers, dice);
});
