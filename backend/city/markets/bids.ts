/** How things that players bid on change hands: for coins at once, for $KORL as soon as it is paid. */
import { type ItemLook, MOST_BID, type PlayerOffer, type Price } from '../../../records/markets/offers.ts';
import { HOUR } from '../../../records/time.ts';
import { type Call, need, type Player, type Reading, Refused } from '../../define.ts';
import { coinsFor } from '../coin-prices.ts';
import { bidsSince, endBids, passOverBid } from '../coins/agreements/bids.ts';
import { inPlayMoney, noteChosen, noteFavours, saleSides, whyNotAgree } from '../coins/favours.ts';
import { inCoins, inKorl } from '../economy/amounts.ts';
import type { Thing } from './wares/ware.ts';

/** Hours to pay for what was won or accepted. After that it stays with its owner. */
const HOURS = 24;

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

/**
 * What a player was to pay for lately, as they led an auction at its end. Whoever it falls to later had heard that it went
 * to somebody else, and may have spent their $KORL.
 */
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
  need(price <= MOST_BID, 'price_cap');
}

export async function needWallet(call: Reading, { id }: Pick<Player, 'id'>, code = 'no_wallet') {
  need(await call.one`select player from wallets where player = ${id}`, code);
}

/** Why a thing can't be promised to anybody now: nobody sells it twice. */
async function whyBound(call: Reading, kind: string, id: number) {
  const auction = await call.one`select id from auctions
    where kind = ${kind} and thing = ${id} and closed_at is null`;
  if (auction) return 'in_auction';
  const promised = await call.one`select id from offers
    where kind = ${kind} and thing = ${id} and status = 'accepted'`;
  return promised ? 'promised' : null;
}

/** Refuses to sell what isn't free, whoever wants it. */
export async function needFree(call: Reading, thing: Thing, kind: string, id: number) {
  const refusal = (await whyBound(call, kind, id)) ?? (await thing.whyNot());
  if (refusal) throw new Refused(refusal);
}

/** What a sale brings the buyer and the owner. */
export async function sidesOf(call: Reading, thing: Thing, buyer: Player, { price, currency }: Price) {
  const { owner, worth } = thing;
  const isKorl = currency === 'korl';
  // Whatever is paid for what counts nothing, somebody's own $KORL is no favour.
  const paid = isKorl && (worth || call.isPlayMoney) ? await coinsFor(call, price) : price;
  return saleSides(call, { player: buyer, worth }, { player: owner, worth }, paid, isKorl);
}

/** Refuses a player who couldn't have a thing, whatever they pay. */
export async function needFit(thing: Thing, buyer: Player) {
  need(thing.owner.id !== buyer.id, 'own_listing');
  const refusal = await thing.whyNot(buyer);
  if (refusal) throw new Refused(refusal);
}

/** The same for a player who couldn't have it at that price. */
export async function needFitting(call: Reading, thing: Thing, buyer: Player, price: Price) {
  await needFit(thing, buyer);
  const full = await thing.whyNoRoom?.(buyer);
  if (full) throw new Refused(full);
  const code = await whyNotAgree(call, ...(await sidesOf(call, thing, buyer, price)));
  if (!code) return;
  const refusal = new Refused(code);
  if (price.currency === 'korl') inPlayMoney(call)(refusal);
  throw refusal;
}

/** By when somebody pays to whom a thing is promised now. */
export function timeToPay(call: Reading) {
  return new Date(call.now.getTime() + HOURS * HOUR);
}

/** Gives a thing to whoever has paid for it, and ends what others have bid. */
export async function sellTo(call: Call, buyer: Player, thing: Thing, bid: Bid) {
  const sides = await sidesOf(call, thing, buyer, bid);
  await noteFavours(call, ...sides);
  // At an auction, everybody may bid.
  if (!bid.auction) await noteChosen(call, ...sides);
  await thing.handOver(call, buyer, bid);
  await call.all`update offers set status = 'sold' where id = ${bid.id}`;
  await passOverBid(call, bid);
  await endBids(call, bid.kind, bid.thing);
}
