/** Matches orders and finds their price. The city trades, too, so that players don't have to wait for each other. */
import { exchangeRules } from '../../../../records/agents/zezo-exchange.ts';
import { maxNewShares } from '../../../city/economy/markets/zezo-exchange.ts';
import type { Counter } from './shares.ts';

export interface Order {
  id: number;
  player: string;
  wallet: string;
  price: number;
  remaining: number;
}

/** A player's shares in the company, and today's trades with the city. */
export interface Client {
  owned: number;
  /** Shares bought from the city today, and sold back to it. */
  bought: number;
  returned: number;
}

/** A trade between two orders, or between one and the city. */
export interface Deal {
  price: number;
  qty: number;
  bid?: Order;
  ask?: Order;
}

/** The market for one company. Each trade changes it. */
export interface Market {
  counter: Counter;
  clients: Map<string, Client>;
  /** What each wallet can still pay, in $KORL. */
  funds: Map<string, number>;
  /** Whether the two players can trade with each other. */
  agreed(deal: Required<Deal>): Promise<boolean>;
}

interface Offer {
  price: number;
  qty: number;
  ask?: Order;
}

/** Finds the best offers for each bid, in the given order. */
export async function buyAll(bids: Order[], asks: Order[], floor: Market) {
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

function dealFor(bid: Order, asks: Order[], floor: Market) {
  const offer = bestOffer(bid, asks, floor);
  if (!offer) return;
  const qty = Math.min(bid.remaining, offer.qty, affordable(bid.wallet, offer.price, floor));
  return qty < 1 ? undefined : { ...offer, qty, bid };
}

function take({ price, qty, bid, ask }: Deal & { bid: Order }, floor: Market) {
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

function bestOffer(bid: Order, asks: Order[], floor: Market) {
  const player = playersOffer(bid, asks, floor);
  const city = citysOffer(bid, floor);
  return player && city && city.price < player.price ? city : (player ?? city);
}

/** Another player's cheapest offer. Skips prices below the city's, unless the city buys no more from them today. */
function playersOffer(bid: Order, asks: Order[], floor: Market): Offer | undefined {
  for (const ask of asks) {
    if (ask.price > bid.price) return;
    if (!ask.remaining || ask.player === bid.player) continue;
    // The older order sets the price.
    const price = ask.id < bid.id ? ask.price : bid.price;
    const { gives } = floor.counter;
    if (price >= gives || clientIn(floor, ask).returned >= exchangeRules.aDay)
      return { price, qty: ask.remaining, ask };
  }
}

function citysOffer(bid: Order, floor: Market): Offer | undefined {
  const { asks: price, left, shares } = floor.counter;
  const { owned, bought } = clientIn(floor, bid);
  const qty = price <= bid.price ? maxNewShares({ left, shares, owned, today: bought }) : 0;
  return qty > 0 ? { price, qty } : undefined;
}

/** Sells shares back to the city, which pays from `cityWallet`. */
export function giveBackAll(asks: Order[], cityWallet: string, floor: Market) {
  const { gives: price } = floor.counter;
  return asks.flatMap((ask): Deal[] => {
    const seller = clientIn(floor, ask);
    const most = Math.min(exchangeRules.aDay - seller.returned, affordable(cityWallet, price, floor));
    const qty = Math.min(ask.remaining, most);
    if (qty < 1 || ask.price > price) return [];
    spend(cityWallet, qty * price, floor);
    ask.remaining -= qty;
    seller.returned += qty;
    return [{ price, qty, ask }];
  });
}

function clientIn({ clients }: Market, { player }: Order) {
  const client = clients.get(player) ?? { owned: 0, bought: 0, returned: 0 };
  clients.set(player, client);
  return client;
}

/** How many shares a wallet can pay. Calculates in hundredths, to avoid rounding errors. */
function affordable(wallet: string, price: number, { funds }: Market) {
  return Math.floor(Math.round(100 * (funds.get(wallet) ?? 0)) / Math.round(100 * price));
}

function spend(wallet: string, korl: number, { funds }: Market) {
  funds.set(wallet, (funds.get(wallet) ?? 0) - korl);
}
