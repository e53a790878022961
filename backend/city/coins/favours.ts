/** Limits what players give each other, so that spare accounts can't feed a main one. All deals are checked here. */
import { ALL_KORL } from '../../../records/wallet/payments.ts';
import { type Call, type Player, type Reading, Refused, type Side } from '../../define.ts';
import { coinsFor } from '../coin-prices.ts';
import { usualDay } from '../economy/levels.ts';
import {
  type Dealer,
  fadeFavours,
  fairGains,
  mayAgree,
  mayHelpAtHome,
  mostHelpAtHome,
} from '../economy/markets/deals.ts';
import { mayBeOneHome } from '../economy/persons.ts';
import { empireOf } from '../empire.ts';
import { areHousemates, saveHelp } from '../hall/homes.ts';
import { payableUntil } from './reservations.ts';

/** Leaves room for changes of the $KORL price while a seller decides. */
const PRICE_MARGIN = 0.02;

interface FavourRecord {
  earned: number;
  favours: number;
  ever: number;
  at: Date | null;
  isNeighbour: boolean;
  promised: number;
}

interface SideLimits extends Side {
  dealer: Dealer;
  /** The gain from deals that aren't paid yet. */
  promised: number;
  /** The gain from loans and parts of businesses, whose repayment can't be refused. */
  later: number;
}

/** A purchase that is paid later. */
interface PromisedSale {
  /** Counts once, even if it's promised several times. */
  thing: string;
  buyer: Player;
  until: Date;
}

/**
 * AI players have no limits, as they keep to fair prices. In a deal with one, only the other player's gain counts.
 * Promised and lent coins don't allow a player to receive more: promises may fall through, and loans come back.
 */
async function loadLimits(call: Reading, sides: Side[], thing = '') {
  const limits: SideLimits[] = [];
  for (const side of sides) {
    const sign = Math.sign(side.gain);
    const row =
      await call.one<FavourRecord>`select earned, coalesce(amount, 0) as favours, coalesce(ever, 0) as ever, favours.at,
        is_neighbour as "isNeighbour",
        (select coalesce(sum(most), 0) from (select max(abs(gain)) as most from promised_favours
          where player = players.id and sign(gain) = ${sign} and thing <> ${thing} and until > ${call.now}
          group by thing) as things) as promised
      from players left join favours on player = players.id where players.id = ${side.player.id}`;
    if (!row || row.isNeighbour) continue;
    const { level } = await empireOf(call, side.player);
    const minutes = (call.now.getTime() - (row.at ?? call.now).getTime()) / 60_000;
    const favours = Math.round(fadeFavours(row.favours, minutes, level));
    const dealer = { level, earned: row.earned, favours, ever: row.ever };
    const later = sign * (await outstandingLoans(call, side.player, sign > 0));
    limits.push({ ...side, dealer, promised: sign * row.promised, later });
  }
  return limits.length === sides.length ? limits : limits.filter(({ gain }) => gain > 0);
}

/** Coins for loans and parts of businesses that others owe the player, or that the player owes. */
async function outstandingLoans(call: Reading, { id }: Player, isLender: boolean) {
  const sum = await call.one<{ coins: number }>`select coalesce(sum(coins), 0)::bigint as coins from (
      select case status when 'active' then amount + amount * interest_bps / 10000 else owed end as coins from loans
      where status in ('active', 'collected')
        and (${isLender} and lender = ${id} or not ${isLender}::boolean and borrower = ${id})
      union all select price from partners where ${isLender} and player = ${id} and since is not null
      union all select price from partners join plots using (building)
      where not ${isLender}::boolean and owner = ${id} and since is not null
    ) due`;
  return sum?.coins ?? 0;
}

/** Returns the code of a refusal, or null. It's worded for the first player. */
export function whyNotAgree(call: Reading, ...sides: Side[]) {
  return whyNot(call, sides);
}

/** The number of pieces that can change hands at once. `sides` hold the gain from one piece. */
export async function maxPieces(call: Reading, pieces: number, ...sides: Side[]) {
  let [most, tooMany, refusal] = [0, pieces + 1, ''];
  // A binary search that begins with all of them, as usually nothing limits them.
  for (let count = pieces; most + 1 < tooMany; count = Math.floor((most + tooMany) / 2)) {
    const reason = await whyNotAgree(call, ...sides.map((side) => ({ ...side, gain: count * side.gain })));
    if (reason) [tooMany, refusal] = [count, reason];
    else most = count;
  }
  if (refusal && !most) throw new Refused(refusal);
  return most;
}

async function whyNot(call: Reading, sides: Side[], thing?: string) {
  const limits = await loadLimits(call, sides, thing);
  const against = limits.find(
    ({ dealer, gain, promised, later }) => !mayAgree(dealer, gain + promised + later),
  );
  if (!against) return whyNotAtHome(call, limits);
  const { player, dealer, gain, later } = against;
  if (mayAgree(dealer, gain + later)) return 'unpaid_deals';
  const prefix = player === sides[0]?.player ? '' : 'other_';
  if (gain < 0) return `${prefix}gives_too_much`;
  const isEverTooMuch = !mayAgree({ ...dealer, favours: 0 }, gain);
  return `${prefix}gets_too_much${isEverTooMuch ? '_at_once' : ''}`;
}

/** The most that a player can gain or lose now. Ignores an earlier promise of the same `thing`, which is replaced. */
async function limitOf(call: Reading, player: Player, gain: 1 | -1, thing?: string) {
  const [limits] = await loadLimits(call, [{ player, gain }], thing);
  if (!limits) return 0;
  const { dealer, promised, later } = limits;
  const room = fairGains(dealer)[gain > 0 ? 'most' : 'least'] - promised - later;
  return gain * Math.max(0, gain * room);
}

export async function mostToGive(call: Reading, player: Player) {
  return -(await limitOf(call, player, -1));
}

/** The most that `player` can give `other` now. Players who share a home have lower limits. */
export async function mostToGiveTo(call: Reading, other: Player, player: Player, thing?: string) {
  const most = Math.min(-(await limitOf(call, player, -1, thing)), await limitOf(call, other, 1, thing));
  const sides = [
    { player: other, gain: 1 },
    { player, gain: -1 },
  ];
  const [taker, giver] = await loadLimits(call, sides, thing);
  if (!taker || !giver || !(await areHousemates(call, other, player, mayBeOneHome))) return most;
  return Math.min(most, mostHelpAtHome(taker.dealer, giver.dealer, taker.promised + taker.later));
}

/** The prices that a seller can ask for something of this worth. */
export async function fairPrices(call: Reading, player: Player, worth: number) {
  return {
    least: Math.max(0, Math.ceil(worth + (await limitOf(call, player, -1)))),
    most: Math.floor(worth + (await limitOf(call, player, 1))),
  };
}

/** The same in $KORL, with some room for changes of its price. */
export async function fairKorlPrices(call: Reading, player: Player, worth: number) {
  if (!worth && !call.isPlayMoney) return { least: 1, most: ALL_KORL };
  const { least, most } = await fairPrices(call, player, worth);
  const coinsEach = await coinsForOne(call);
  // For expensive things, that room would be wider than the range.
  const between = (least + most) / 2;
  const from = Math.max(1, Math.ceil(Math.min(least * (1 + PRICE_MARGIN), between) / coinsEach));
  const to = call.isPlayMoney
    ? Math.floor(Math.max(most * (1 - PRICE_MARGIN), between) / coinsEach)
    : ALL_KORL;
  return { least: from, most: Math.max(from, to) };
}

/** The same for things whose worth is in $KORL. With play money, they can't be sold for less. */
export async function fairResales(call: Reading, player: Player, worth: number) {
  const { least, most } = await fairKorlPrices(call, player, await coinsFor(call, worth));
  const from = call.isPlayMoney ? worth : least;
  return { least: from, most: Math.max(from, most) };
}

/** The highest price in play money that this player can ever ask for something that the city doesn't sell. */
export async function mostKorlAtOnce(call: Reading, player: Player) {
  const { level } = await empireOf(call, player);
  const { most } = fairGains({ level, earned: 0, favours: 0, ever: 0 });
  return Math.floor((most / (await coinsForOne(call))) * (1 - PRICE_MARGIN));
}

/** The most play money that this player can pay another now for something that the city doesn't sell. */
export async function mostKorlFor(call: Reading, player: Player) {
  const coins = await mostToGive(call, player);
  return Math.floor((coins / (await coinsForOne(call))) * (1 - PRICE_MARGIN));
}

/** The prices that a buyer can offer. In $KORL, there is some room for changes of its price. */
export async function fairBids(
  call: Reading,
  buyer: Player,
  { owner, worth }: { owner: Player; worth: number },
  isKorl: boolean,
  thing?: string,
) {
  const isRealKorl = isKorl && !call.isPlayMoney;
  if (isRealKorl && !worth) return { least: 1, most: ALL_KORL };
  const least = worth - (await mostToGiveTo(call, buyer, owner, thing));
  const most = worth + (await mostToGiveTo(call, owner, buyer, thing));
  if (!isKorl) return { least: Math.max(1, Math.ceil(least)), most: Math.floor(most) };
  const rate = await coinsForOne(call);
  const between = (least + most) / 2;
  return {
    least: Math.max(1, Math.ceil(Math.min(least * (1 + PRICE_MARGIN), between) / rate)),
    most: isRealKorl ? ALL_KORL : Math.floor(Math.max(most * (1 - PRICE_MARGIN), between) / rate),
  };
}

/** Converts all $KORL at once, as `coinsFor` rounds to whole coins. */
async function coinsForOne(call: Reading) {
  return (await coinsFor(call, ALL_KORL)) / ALL_KORL;
}

/** Checks deals with limits of their own, such as parts of a rent. Only refuses players who share a home. */
export async function whyNotTakeFrom(call: Reading, taker: Side, giver: Player) {
  return whyNotAtHome(call, await loadLimits(call, [taker, { player: giver, gain: 0 }]));
}

/** Players who share a home may be one person with several accounts. */
async function whyNotAtHome(call: Reading, [one, other]: SideLimits[]) {
  if (!one || !other) return null;
  const isUnfair = [
    [one, other],
    [other, one],
  ].some(([taker, giver]) => {
    if (!taker || !giver) return false;
    return !mayHelpAtHome(taker.dealer, giver.dealer, taker.gain, taker.promised + taker.later);
  });
  return isUnfair && (await areHousemates(call, one.player, other.player, mayBeOneHome))
    ? 'same_network'
    : null;
}

/** Also call this for deals that can't be refused, such as repayments. */
export async function recordFavours(call: Call, ...sides: Side[]) {
  const limits = await loadLimits(call, sides);
  for (const { player, gain, dealer } of limits) {
    const coins = Math.round(gain);
    await call.all`insert into favours (player, amount, at, ever)
      values (${player.id}, ${dealer.favours + coins}, ${call.now}, ${dealer.ever + coins})
      on conflict (player) do update set amount = excluded.amount, at = excluded.at, ever = excluded.ever`;
  }
}

/** Records help for a player whom the helper has chosen. Loans count from their due date. */
export async function recordHelp(
  call: Call,
  helper: Player,
  player: Player,
  coins: number,
  loan?: { id: number; due: Date },
) {
  const { level } = await empireOf(call, helper);
  const help = { helper: helper.id, player: player.id, usual_days: coins / usualDay(level) };
  await saveHelp(call, { ...help, at: loan?.due ?? call.now, ...(loan && { loan: loan.id }) });
}

/** Records a deal as help if the players have chosen each other, and one gains at the other's expense. */
export async function recordChosenHelp(call: Call, ...sides: [one: Side, other: Side]) {
  const [giver, taker] = sides[0].gain < 0 ? sides : sides.toReversed();
  const coins = Math.min(-(giver?.gain ?? 0), taker?.gain ?? 0);
  if (giver && taker && coins > 0) await recordHelp(call, giver.player, taker.player, coins);
}

/** Explains a refusal, as players may not know that paying others with play money is a gift. */
export function explainPlayMoney({ isPlayMoney }: Reading) {
  return (error: unknown): never => {
    const isGift = isPlayMoney && error instanceof Refused && error.code === 'gives_too_much';
    throw isGift ? new Refused('play_money') : error;
  };
}

/** Checks and records a deal. Call this before anything changes hands, as the limits depend on levels. */
export async function recordDeal(call: Call, me: Side, other: Side) {
  const refusal = await whyNotAgree(call, me, other);
  if (refusal) throw new Refused(refusal);
  await recordFavours(call, me, other);
}

/** The same for gifts, swaps and other deals that aren't open to everyone. */
export async function recordPrivateDeal(call: Call, me: Side, other: Side) {
  await recordDeal(call, me, other);
  await recordChosenHelp(call, me, other);
}

/** Checks a sale that is paid later. It counts from now on, or several bargains could pass at once. */
export async function promise(
  call: Call,
  { thing, buyer, until }: PromisedSale,
  ...sides: [me: Side, other: Side]
) {
  const refusal = await whyNot(call, sides, thing);
  if (refusal) throw new Refused(refusal);
  const rows = sides.map(({ player, gain }) => {
    return { thing, buyer: buyer.id, player: player.id, gain: Math.round(gain), until };
  });
  await call.insert('promised_favours', rows);
}

/** Ends a promise that is paid or has fallen through. */
export function endPromise(call: Call, thing: string, buyer: string) {
  return call.all`delete from promised_favours where thing = ${thing} and buyer = ${buyer}`;
}

/** Withdraws a promise. It still counts while the buyer can pay the price that they were shown. */
export function withdrawPromise(call: Call, thing: string) {
  return call.all`update promised_favours set until = least(until, ${payableUntil(call)}) where thing = ${thing}`;
}

/** Refuses prices outside the seller's limits, as no buyer could pay them. */
export async function needFairPrices(
  call: Reading,
  seller: Player,
  worth: number,
  { price, korl }: { price?: number; korl?: number | null },
) {
  const gains = [price && price - worth, korl && (await gainInKorl(call, korl, worth))];
  for (const gain of gains)
    if (gain && (await whyNotAgree(call, { player: seller, gain })))
      throw new Refused(gain > 0 ? 'price_high' : 'price_low');
}

async function gainInKorl(call: Reading, korl: number, worth: number) {
  // Real $KORL for something without a worth is no favour.
  if (!worth && !call.isPlayMoney) return 0;
  const gain = (await coinsFor(call, korl)) - worth;
  return call.isPlayMoney ? gain : Math.min(0, gain);
}

/** $KORL counts as many coins as burning it would bring. Real $KORL is never the seller's gain or the buyer's loss. */
export function saleSides(
  { isPlayMoney }: Reading,
  buyer: { player: Player; worth: number },
  seller: { player: Player; worth: number },
  paid: number,
  isKorl: boolean,
): [buyer: Side, seller: Side] {
  const [buyerGain, sellerGain] = [buyer.worth - paid, paid - seller.worth];
  const isRealKorl = isKorl && !isPlayMoney;
  return [
    { player: buyer.player, gain: isRealKorl ? Math.max(0, buyerGain) : buyerGain },
    { player: seller.player, gain: isRealKorl ? Math.min(0, sellerGain) : sellerGain },
  ];
}
