/**
 * Which orders meet, and at what price. The city takes part in all of it, so that nobody has to wait for another player.
 */
import { exchangeRules } from '../../../../records/agents/zezo-exchange.ts';
import { mayBuyNew } from '../../../city/economy/markets/zezo-exchange.ts';
import type { Counter } from './shares.ts';

export interface Order {
  id: number;
  player: string;
  wallet: string;
  price: number;
  remaining: number;
}

/** What somebody has to do with the city's counter. */
export interface Client {
  owned: number;
  /** Today, of new shares and of those that went back. */
  bought: number;
  returned: number;
}

/** Between two orders, or between one and the city. */
export interface Deal {
  price: number;
  qty: number;
  bid?: Order;
  ask?: Order;
}

/** Everything around the orders for one company. Each deal changes it. */
export interface Floor {
  counter: Counter;
  clients: Map<string, Client>;
  /** What each wallet can still pay, in $KORL. */
  funds: Map<string, number>;
  /** Asks two players whether they agree. */
  agreed(deal: Required<Deal>): Promise<boolean>;
}

interface Offer {
  price: number;
  qty: number;
  ask?: Order;
}

/** Finds the best offers for each bid, in their order. */
export async function buyAll(bids: Order[], asks: Order[], floor: Floor) {
  const deals: Deal[] = [];
  for (const bid of bids) {
    let offers = asks;
    for (let deal = dealFor(bid, offers, floor); deal; deal = dealFor(bid, offers, floor)) {
      const { ask } = deal;
      if (ask && !(await floor.agreed({ ...deal, ask }))) {
        offers = offers.filter((offer) => offer !== ask);
        continue;
      }
      take(deal, floor);
      deals.push(deal);
    }
  }
  return deals;
}

function dealFor(bid: Order, asks: Order[], floor: Floor) {
  const offer = bestOffer(bid, asks, floor);
  if (!offer) return;
  const qty = Math.min(bid.remaining, offer.qty, affordable(bid.wallet, offer.price, floor));
  return qty < 1 ? undefined : { ...offer, qty, bid };
}

function take({ price, qty, bid, ask }: Deal & { bid: Order }, floor: Floor) {
  spend(bid.wallet, qty * price, floor);
  bid.remaining -= qty;
  const buyer = clientIn(floor, bid);
  buyer.owned += qty;
  if (ask) ask.remaining -= qty;
  else {
    buyer.bought += qty;
    floor.counter.left -= qty;
  }
}

function bestOffer(bid: Order, asks: Order[], floor: Floor) {
  const player = playersOffer(bid, asks, floor);
  const city = citysOffer(bid, floor);
  return player && city && city.price < player.price ? city : (player ?? city);
}

/** Nobody trades with themselves, or for less than the city would give. */
function playersOffer(bid: Order, asks: Order[], floor: Floor): Offer | undefined {
  for (const ask of asks) {
    if (ask.price > bid.price) return;
    if (!ask.remaining || ask.player === bid.player) continue;
    // Who came first has made the price.
    const price = ask.id < bid.id ? ask.price : bid.price;
    const { gives } = floor.counter;
    if (price >= gives || clientIn(floor, ask).returned >= exchangeRules.aDay)
      return { price, qty: ask.remaining, ask };
  }
}

function citysOffer(bid: Order, floor: Floor): Offer | undefined {
  const { asks: price, left, shares } = floor.counter;
  const { owned, bought } = clientIn(floor, bid);
  const qty = price <= bid.price ? mayBuyNew({ left, shares, owned, today: bought }) : 0;
  return qty > 0 ? { price, qty } : undefined;
}

/** Gives shares back to the city, which pays from its purse. */
export function giveBackAll(asks: Order[], purse: string, floor: Floor) {
  const { gives: price } = floor.counter;
  return asks.flatMap((ask): Deal[] => {
    const seller = clientIn(floor, ask);
    const most = Math.min(exchangeRules.aDay - seller.returned, affordable(purse, price, floor));
    const qty = Math.min(ask.remaining, most);
    if (qty < 1 || ask.price > price) return [];
    spend(purse, qty * price, floor);
    ask.remaining -= qty;
    seller.returned += qty;
    return [{ price, qty, ask }];
  });
}

function clientIn({ clients }: Floor, { player }: Order) {
  const client = clients.get(player) ?? { owned: 0, bought: 0, returned: 0 };
  clients.set(player, client);
  return client;
}

/** Counted in hundredths, which is all that the exchange knows. */
function affordable(wallet: string, price: number, { funds }: Floor) {
  return Math.floor(Math.round(100 * (funds.get(wallet) ?? 0)) / Math.round(100 * price));
}

function spend(wallet: string, korl: number, { funds }: Floor) {
  funds.set(wallet, (funds.get(wallet) ?? 0) - korl);
}
