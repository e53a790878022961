/** The daily guests of a theme park, and what they spend there. The server pays by this model. */
import { type Need, type ParkCatalogItem, parkRules, pricesOf } from './catalogue.ts';
import type { ParkItem, ParkStats } from './park.ts';
import { parkWays } from './ways.ts';

/** An item in a park. `price` is null until the owner sets one. */
export interface PricedItem {
  item: Pick<ParkCatalogItem, 'code' | 'kind' | 'fun' | 'need'>;
  price: number | null;
  /** Whether guests can walk to it from the gate. */
  reached: boolean;
}

/** All items in a park except paths, with whether guests can reach them. */
export function placedIn<Item extends Omit<ParkItem, 'back'>>(
  items: readonly Item[],
  byCode: ReadonlyMap<string, ParkCatalogItem>,
) {
  const reached = new Set(parkWays(items, byCode).doors.map(({ item }) => item));
  return items.flatMap((one) => {
    const item = byCode.get(one.code);
    if (!item || item.kind === 'path') return [];
    return [{ standing: one, item, price: one.price, reached: reached.has(one) }];
  });
}

/** Everything that makes a park comfortable, with its weight. */
const comforts: Record<Exclude<Need, 'treat'> | 'bin', number> = {
  food: 0.25,
  drink: 0.2,
  toilet: 0.25,
  bin: 0.1,
  map: 0.1,
  plaster: 0.05,
  cash: 0.05,
};

/**
 * How many guests are interested: `curious` in any park with a ride, so that the first one pays off within days, and
 * `fun` for each point of fun. With a rating of 0, the share `rating` of them stays away.
 */
const interest = { curious: 200, fun: 1.15, rating: 0.6 };
/** The share of guests who pay for a ticket. Children enter free. */
const WITH_TICKET = 0.33;
/** How often a guest rides and buys: towards `most` for a large offer, half of it at `half` points of fun or stalls. */
const often = { ride: { most: 3, half: 10 }, stall: { most: 1.5, half: 12 } };

function sum(numbers: number[]) {
  return numbers.reduce((total, number) => total + number, 0);
}

/** Rides or stalls that guests can reach. Each further copy attracts half as many as the one before. */
function reachedOf(placed: PricedItem[], kind: keyof typeof often) {
  const copies = new Map<string, number>();
  return placed
    .filter(({ item, reached }) => item.kind === kind && reached)
    .map((one) => {
      const before = copies.get(one.item.code) ?? 0;
      copies.set(one.item.code, before + 1);
      return { ...one, pull: (one.item.fun ?? 1) * 0.5 ** before };
    });
}

/** The quality of a park from 0 to 100: many different rides in pleasant surroundings. */
function rating(placed: PricedItem[], kinds: number) {
  if (kinds === 0) return 0;
  const scenery = placed.filter(({ item }) => item.kind === 'decor');
  const needs = new Set<string>(
    placed.flatMap(({ item, reached }) => (reached && item.need ? item.need : [])),
  );
  if (scenery.some(({ item }) => item.code === 'p_bin')) needs.add('bin');
  const comfort = sum(Object.entries(comforts).map(([need, counts]) => (needs.has(need) ? counts : 0)));
  const beauty = Math.min(1, sum(scenery.map(({ item }) => item.fun ?? 0)) / (6 * kinds));
  return Math.min(100, 20 + 3.6 * kinds) * (0.4 + 0.3 * comfort + 0.3 * beauty);
}

/** The share of guests who accept a price: three quarters at the fair price, none at twice that. */
function accepts(price: number, fair: number) {
  return Math.max(0, 1 - 0.25 * (price / Math.max(1, fair)) ** 2);
}

/** The price for a ride or at a stall that guests consider fair. */
export function fairPrice({ kind, fun }: PricedItem['item']) {
  return kind === 'stall' ? 12 : 1.2 * (fun ?? 0);
}

/** The average spending of a guest there, including those who refuse the price. */
function paidAt({ item, price }: Pick<PricedItem, 'item' | 'price'>) {
  const askedPrice = price ?? pricesOf(item)?.first ?? 0;
  return askedPrice * accepts(askedPrice, fairPrice(item));
}

/** A guest's spending at all rides, or at all stalls. */
function leftAt(kind: keyof typeof often, placed: PricedItem[]) {
  const { most, half } = often[kind];
  const reached = reachedOf(placed, kind);
  const paid = sum(reached.map((one) => one.pull * paidAt(one)));
  return (most * paid) / (half + sum(reached.map(({ pull }) => pull)));
}

/**
 * The park's figures for one day by its ticket price. They are only rounded at the end. Otherwise, one more tree might
 * earn nothing, and the next one twice as much.
 */
function dayByTicket(placed: PricedItem[]) {
  const rides = reachedOf(placed, 'ride');
  const kinds = new Set(rides.map(({ item }) => item.code)).size;
  const stars = rating(placed, kinds);
  const pull = sum(rides.map((ride) => ride.pull));
  const interested =
    pull && (interest.curious + interest.fun * pull) * (1 - interest.rating * (1 - stars / 100));
  const [atRides, atStalls] = [leftAt('ride', placed), leftAt('stall', placed)];
  return (fee: number): ParkStats => {
    const guests = interested * accepts(fee, 0.6 * stars + 5);
    const tickets = Math.round(WITH_TICKET * guests * fee);
    const ride_income = Math.round(guests * atRides);
    const stall_income = Math.round(guests * atStalls);
    return {
      rating: Math.round(stars),
      rides: rides.length,
      guests: Math.round(guests),
      tickets,
      ride_income,
      stall_income,
      per_day: tickets + ride_income + stall_income,
    };
  };
}

export function parkDay(placed: PricedItem[], fee: number) {
  return dayByTicket(placed)(fee);
}

/** The ticket price with the highest total income, including what guests spend inside. */
export function bestTicket(placed: PricedItem[]) {
  const day = dayByTicket(placed);
  const paid = Array.from({ length: 1 + parkRules.fee.most }, (_, fee) => day(fee).per_day);
  return paid.indexOf(Math.max(...paid));
}
