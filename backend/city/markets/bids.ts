/** Sales to bidders. For coins, things change hands at once; for $KORL, after the payment. */
import {
  type ItemLook,
  MAX_BID,
  PAYMENT_HOURS,
  type PlayerOffer,
  type Price,
} from '../../../records/markets/offers.ts';
import { HOUR } from '../../../records/time.ts';
import { type Call, need, type Player, type Reading, Refused } from '../../define.ts';
import { coinsFor } from '../coin-prices.ts';
import { bidsSince, endBids, withdrawBidNotices } from '../coins/agreements/bids.ts';
import {
  explainPlayMoney,
  recordChosenHelp,
  recordFavours,
  saleSides,
  whyNotAgree,
} from '../coins/favours.ts';
import { inCoins, inKorl } from '../economy/amounts.ts';
import type { Thing } from './wares/ware.ts';

export interface Bid extends Price {
  id: number;
  kind: string;
  thing: number;
  item: ItemLook;
  owner: string;
  bidder: string;
  status: PlayerOffer['status'];
  made_at: Date;
  until: Date | null;
  auction: number | null;
}

/** Leaves out auctions that the player only won because others didn't pay, as their $KORL may be spent by then. */
export function wonByLeading(call: Reading, { id }: Player) {
  return call.all<Bid>`select * from offers
    where bidder = ${id} and auction is not null and made_at > ${bidsSince(call)}
      and not exists (select from offers first where first.auction = offers.auction and first.id < offers.id)`;
}

export function inWords({ price, currency }: Price) {
  return currency === 'korl' ? inKorl(price) : inCoins(price);
}

export function needPrice(price: number, least = 1) {
  need(price >= least, 'bad_price');
  need(price <= MAX_BID, 'price_cap');
}

export async function needWallet(call: Reading, { id }: Pick<Player, 'id'>, code = 'no_wallet') {
  need(await call.one`select player from wallets where player = ${id}`, code);
}

/** Returns the code of a refusal, or null. */
async function whyBound(call: Reading, kind: string, id: number) {
  const auction = await call.one`select id from auctions
    where kind = ${kind} and thing = ${id} and closed_at is null`;
  if (auction) return 'in_auction';
  const promised = await call.one`select id from offers
    where kind = ${kind} and thing = ${id} and status = 'accepted'`;
  return promised ? 'promised' : null;
}

/** Refuses if no player can buy the thing now. */
export async function needFree(call: Reading, thing: Thing, kind: string, id: number) {
  const refusal = (await whyBound(call, kind, id)) ?? (await thing.whyNot());
  if (refusal) throw new Refused(refusal);
}

export async function sidesOf(call: Reading, thing: Thing, buyer: Player, { price, currency }: Price) {
  const { owner, worth } = thing;
  const isKorl = currency === 'korl';
  // Real $KORL for something without a worth is no favour.
  const paid = isKorl && (worth || call.isPlayMoney) ? await coinsFor(call, price) : price;
  return saleSides(call, { player: buyer, worth }, { player: owner, worth }, paid, isKorl);
}

/** Refuses players who can't have a thing at any price. */
export async function needAllowedBuyer(thing: Thing, buyer: Player) {
  need(thing.owner.id !== buyer.id, 'own_listing');
  const refusal = await thing.whyNot(buyer);
  if (refusal) throw new Refused(refusal);
}

/** Also refuses players without room for it, and unfair prices. */
export async function needAllowedBid(call: Reading, thing: Thing, buyer: Player, price: Price) {
  await needAllowedBuyer(thing, buyer);
  const full = await thing.whyNoRoom?.(buyer);
  if (full) throw new Refused(full);
  const code = await whyNotAgree(call, ...(await sidesOf(call, thing, buyer, price)));
  if (!code) return;
  const refusal = new Refused(code);
  if (price.currency === 'korl') explainPlayMoney(call)(refusal);
  throw refusal;
}

export function paymentDeadline(call: Reading) {
  return new Date(call.now.getTime() + PAYMENT_HOURS * HOUR);
}

/** Hands over a thing that was paid for, and ends all other bids. */
export async function sellTo(call: Call, buyer: Player, thing: Thing, bid: Bid) {
  const sides = await sidesOf(call, thing, buyer, bid);
  await recordFavours(call, ...sides);
  // Auctions are open to everyone, so winning one isn't help.
  if (!bid.auction) await recordChosenHelp(call, ...sides);
  await thing.handOver(call, buyer, bid);
  await call.all`update offers set status = 'sold' where id = ${bid.id}`;
  await withdrawBidNotices(call, bid);
  await endBids(call, bid.kind, bid.thing);
}
