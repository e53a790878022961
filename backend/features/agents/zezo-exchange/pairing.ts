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
  bid?: Order | undefined;
  ask?: Order | undefined;
}

/** Everything around the orders for one company. Each deal changes it. */
export interface Floor {
  counter: Counter;
  clients: Map<string, Client>;
  /** No player gets more play money for a share than the city asks. */
  isPlayMoney: boolean;
  /** What each wallet can still pay, in $KORL. */
  funds: Map<string, number>;
}

interface Offer {
  price: number;
  qty: number;
  ask?: Order;
}

/** Finds the best offers for each bid, in their order. */
export function buyAll(bids: Order[], asks: Order[], floor: Floor) {
  return bids.flatMap((bid) => {
    const deals: Deal[] = [];
    for (let deal = buy(bid, asks, floor); deal; deal = buy(bid, asks, floor)) deals.push(deal);
    return deals;
  });
}

function buy(bid: Order, asks: Order[], floor: Floor): Deal | undefined {
  const offer = bestOffer(bid, asks, floor);
  if (!offer) return;
  const { price, ask } = offer;
  const qty = Math.min(bid.remaining, offer.qty, affordable(bid.wallet, price, floor));
  if (qty < 1) return;
  spend(bid.wallet, qty * price, floor);
  bid.remaining -= qty;
  const buyer = clientIn(floor, bid);
  buyer.owned += qty;
  if (ask) ask.remaining -= qty;
  else {
    buyer.bought += qty;
    floor.counter.left -= qty;
  }
  return { price, qty, bid, ask };
}

function bestOffer(bid: Order, asks: Order[], floor: Floor) {
  const player = playersOffer(bid, asks, floor);
  const city = citysOffer(bid, floor);
  return player && city && city.price < player.price ? city : (player ?? city);
}

/** Nobody trades with themselves, or for less than the city would give. */
function playersOffer(bid: Order, asks: Order[], floor: Floor): Offer | undefined {
  const most = floor.isPlayMoney ? floor.counter.asks : Number.POSITIVE_INFINITY;
  for (const ask of asks) {
    if (ask.price > Math.min(bid.price, most)) return;
    if (!ask.remaining || ask.player === bid.player) continue;
    // Who came first has made the price.
    const price = Math.min(most, ask.id < bid.id ? ask.price : bid.price);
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
