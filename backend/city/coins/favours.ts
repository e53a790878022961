/** Every deal between players asks here for both sides, so that spare accounts feed nobody. */
import { ALL_KORL } from '../../../records/wallet/payments.ts';
import { type Call, type Player, type Reading, Refused, type Side } from '../../define.ts';
import { coinsFor } from '../coin-prices.ts';
import { usualDay } from '../economy/levels.ts';
import {
  type Dealer,
  fade,
  fairGains,
  mayAgree,
  mayHelpAtHome,
  mostHelpAtHome,
} from '../economy/markets/deals.ts';
import { mayBeOneHome } from '../economy/persons.ts';
import { empireOf } from '../empire.ts';
import { areHousemates, noteHelp } from '../hall/homes.ts';
import { payableUntil } from './holds.ts';

/** So much may its price move while a seller thinks. */
const MOVES = 0.02;

interface Noted {
  earned: number;
  favours: number;
  ever: number;
  at: Date | null;
  isNeighbour: boolean;
  promised: number;
}

interface Asked extends Side {
  dealer: Dealer;
  /** What deals that aren't paid yet will bring them, or cost them where this one does. */
  promised: number;
  /** The same for loans and for parts of businesses, which nobody may refuse to take back. */
  later: number;
}

/** What somebody buys and pays later. */
interface Bought {
  /** Nobody gets it twice, however often it is promised. */
  thing: string;
  buyer: Player;
  /** By when it is paid, if at all. */
  until: Date;
}

/**
 * Whose limits a deal touches. Neighbours have none: they keep to fair prices, and are nobody's spare accounts. So
 * paying them too much is no gift, but what they give counts.
 *
 * What a player has promised others makes no room for getting more, as it may never be paid for; and neither does what
 * they have lent, as it comes back.
 */
async function askedOf(call: Reading, sides: Side[], thing = '') {
  const asked: Asked[] = [];
  for (const side of sides) {
    const sign = Math.sign(side.gain);
    const noted =
      await call.one<Noted>`select earned, coalesce(amount, 0) as favours, coalesce(ever, 0) as ever, favours.at,
        is_neighbour as "isNeighbour",
        (select coalesce(sum(most), 0) from (select max(abs(gain)) as most from promised_favours
          where player = players.id and sign(gain) = ${sign} and thing <> ${thing} and until > ${call.now}
          group by thing) as things) as promised
      from players left join favours on player = players.id where players.id = ${side.player.id}`;
    if (!noted || noted.isNeighbour) continue;
    const { level } = await empireOf(call, side.player);
    const minutes = (call.now.getTime() - (noted.at ?? call.now).getTime()) / 60_000;
    const favours = Math.round(fade(noted.favours, minutes, level));
    const dealer = { level, earned: noted.earned, favours, ever: noted.ever };
    const later = sign * (await comingBack(call, side.player, sign > 0));
    asked.push({ ...side, dealer, promised: sign * noted.promised, later });
  }
  return asked.length === sides.length ? asked : asked.filter(({ gain }) => gain > 0);
}

/** What others owe a player for loans and for parts of businesses, or what the player owes them. */
async function comingBack(call: Reading, { id }: Player, isTheirs: boolean) {
  const sum = await call.one<{ coins: number }>`select coalesce(sum(coins), 0)::bigint as coins from (
      select case status when 'active' then amount + amount * interest_bps / 10000 else owed end as coins from loans
      where status in ('active', 'collected')
        and (${isTheirs} and lender = ${id} or not ${isTheirs}::boolean and borrower = ${id})
      union all select price from partners where ${isTheirs} and player = ${id} and since is not null
      union all select price from partners join plots using (building)
      where not ${isTheirs}::boolean and owner = ${id} and since is not null
    ) due`;
  return sum?.coins ?? 0;
}

/** Why a player may not agree to a deal, if there is a reason. The first side is the one who is told. */
export function whyNotAgree(call: Reading, ...sides: Side[]) {
  return whyNot(call, sides);
}

/**
 * How many of so many equal things may change hands at once, where each brings both sides so much. Refuses where not even
 * one may.
 */
export async function mostAtOnce(call: Reading, pieces: number, ...each: Side[]) {
  let [most, tooMany, refusal] = [0, pieces + 1, ''];
  // Mostly, nothing stands in the way of all.
  for (let count = pieces; most + 1 < tooMany; count = Math.floor((most + tooMany) / 2)) {
    const reason = await whyNotAgree(call, ...each.map((side) => ({ ...side, gain: count * side.gain })));
    if (reason) [tooMany, refusal] = [count, reason];
    else most = count;
  }
  if (refusal && !most) throw new Refused(refusal);
  return most;
}

async function whyNot(call: Reading, sides: Side[], thing?: string) {
  const asked = await askedOf(call, sides, thing);
  const against = asked.find(
    ({ dealer, gain, promised, later }) => !mayAgree(dealer, gain + promised + later),
  );
  if (!against) return whyNotAtHome(call, asked);
  const { player, dealer, gain, later } = against;
  if (mayAgree(dealer, gain + later)) return 'unpaid_deals';
  const who = player === sides[0]?.player ? '' : 'other_';
  if (gain < 0) return `${who}gives_too_much`;
  const isEverTooMuch = !mayAgree({ ...dealer, favours: 0 }, gain);
  return `${who}gets_too_much${isEverTooMuch ? '_at_once' : ''}`;
}

/** How much a player may gain by a deal now, or lose. What was promised of the same `thing` before makes no difference. */
async function limitOf(call: Reading, player: Player, gain: 1 | -1, thing?: string) {
  const [asked] = await askedOf(call, [{ player, gain }], thing);
  if (!asked) return 0;
  const { dealer, promised, later } = asked;
  const room = fairGains(dealer)[gain > 0 ? 'most' : 'least'] - promised - later;
  return gain * Math.max(0, gain * room);
}

/** The most that a player may lose by a deal now. */
export async function mostToGive(call: Reading, player: Player) {
  return -(await limitOf(call, player, -1));
}

/** The same by a deal with somebody who may gain less than that, the more so at home. */
export async function mostToGiveTo(call: Reading, other: Player, player: Player, thing?: string) {
  const most = Math.min(-(await limitOf(call, player, -1, thing)), await limitOf(call, other, 1, thing));
  const sides = [
    { player: other, gain: 1 },
    { player, gain: -1 },
  ];
  const [taker, giver] = await askedOf(call, sides, thing);
  if (!taker || !giver || !(await areHousemates(call, other, player, mayBeOneHome))) return most;
  return Math.min(most, mostHelpAtHome(taker.dealer, giver.dealer, taker.promised + taker.later));
}

/** From where to where a seller may ask coins for something of this worth. */
export async function fairPrices(call: Reading, player: Player, worth: number) {
  return {
    least: Math.max(0, Math.ceil(worth + (await limitOf(call, player, -1)))),
    most: Math.floor(worth + (await limitOf(call, player, 1))),
  };
}

/** The same in $KORL, whose price may move a little until the seller has answered. */
export async function fairKorlPrices(call: Reading, player: Player, worth: number) {
  if (!worth && !call.isPlayMoney) return { least: 1, most: ALL_KORL };
  const { least, most } = await fairPrices(call, player, worth);
  const coinsEach = await coinsForOne(call);
  // Of what is worth much, the price may move further than a seller's limits reach.
  const between = (least + most) / 2;
  const from = Math.max(1, Math.ceil(Math.min(least * (1 + MOVES), between) / coinsEach));
  const to = call.isPlayMoney ? Math.floor(Math.max(most * (1 - MOVES), between) / coinsEach) : ALL_KORL;
  return { least: from, most: Math.max(from, to) };
}

/** The same for what has its worth in $KORL. What play money has bought isn't sold for less. */
export async function fairResales(call: Reading, player: Player, worth: number) {
  const { least, most } = await fairKorlPrices(call, player, await coinsFor(call, worth));
  const from = call.isPlayMoney ? worth : least;
  return { least: from, most: Math.max(from, most) };
}

/** The most play money that a player may ever get at once for what the city gives nothing for. */
export async function mostKorlAtOnce(call: Reading, player: Player) {
  const { level } = await empireOf(call, player);
  const { most } = fairGains({ level, earned: 0, favours: 0, ever: 0 });
  return Math.floor((most / (await coinsForOne(call))) * (1 - MOVES));
}

/** The most play money that a player may pay another one now, for what the city gives nothing for. */
export async function mostKorlFor(call: Reading, player: Player) {
  const coins = await mostToGive(call, player);
  return Math.floor((coins / (await coinsForOne(call))) * (1 - MOVES));
}

/**
 * From where to where a player may pay another one for something of this worth, in $KORL or in coins. The price of $KORL may
 * move a little until they have answered.
 */
export async function fairBids(
  call: Reading,
  buyer: Player,
  { owner, worth }: { owner: Player; worth: number },
  isKorl: boolean,
  thing?: string,
) {
  const isOwnMoney = isKorl && !call.isPlayMoney;
  if (isOwnMoney && !worth) return { least: 1, most: ALL_KORL };
  const least = worth - (await mostToGiveTo(call, buyer, owner, thing));
  const most = worth + (await mostToGiveTo(call, owner, buyer, thing));
  if (!isKorl) return { least: Math.max(1, Math.ceil(least)), most: Math.floor(most) };
  const each = await coinsForOne(call);
  const between = (least + most) / 2;
  return {
    least: Math.max(1, Math.ceil(Math.min(least * (1 + MOVES), between) / each)),
    most: isOwnMoney ? ALL_KORL : Math.floor(Math.max(most * (1 - MOVES), between) / each),
  };
}

/** What one $KORL is worth in coins: asked for all of them, as the answer is a whole number. */
async function coinsForOne(call: Reading) {
  return (await coinsFor(call, ALL_KORL)) / ALL_KORL;
}

/** Why somebody may not get coins from this player where other limits hold for both, such as a part of their rent. */
export async function whyNotTakeFrom(call: Reading, taker: Side, giver: Player) {
  return whyNotAtHome(call, await askedOf(call, [taker, { player: giver, gain: 0 }]));
}

/** Whoever shares a home may be the other one's spare account. */
async function whyNotAtHome(call: Reading, [one, other]: Asked[]) {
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

/** Notes what a deal has brought, also one that nobody may refuse, such as a loan that is paid back. */
export async function noteFavours(call: Call, ...sides: Side[]) {
  const asked = await askedOf(call, sides);
  for (const { player, gain, dealer } of asked) {
    const coins = Math.round(gain);
    await call.all`insert into favours (player, amount, at, ever)
      values (${player.id}, ${dealer.favours + coins}, ${call.now}, ${dealer.ever + coins})
      on conflict (player) do update set amount = excluded.amount, at = excluded.at, ever = excluded.ever`;
  }
}

/** Notes coins, or what is worth as many, that somebody has given a player whom they chose. A loan is given once it is due. */
export async function noteGiven(
  call: Call,
  helper: Player,
  player: Player,
  coins: number,
  loan?: { id: number; due: Date },
) {
  const { level } = await empireOf(call, helper);
  const given = { helper: helper.id, player: player.id, usual_days: coins / usualDay(level) };
  await noteHelp(call, { ...given, at: loan?.due ?? call.now, ...(loan && { loan: loan.id }) });
}

/** Notes what a deal between two players who chose each other has given one of them: what it cost the other one. */
export async function noteChosen(call: Call, ...sides: [one: Side, other: Side]) {
  const [giver, taker] = sides[0].gain < 0 ? sides : sides.toReversed();
  const coins = Math.min(-(giver?.gain ?? 0), taker?.gain ?? 0);
  if (giver && taker && coins > 0) await noteGiven(call, giver.player, taker.player, coins);
}

/** Whoever pays another player with play money gives that away, which they may not know. */
export function inPlayMoney({ isPlayMoney }: Reading) {
  return (error: unknown): never => {
    const isGift = isPlayMoney && error instanceof Refused && error.code === 'gives_too_much';
    throw isGift ? new Refused('play_money') : error;
  };
}

/** Asks both sides of a deal and notes it. Ask before anything changes hands, as a player's level counts. */
export async function agree(call: Call, me: Side, other: Side) {
  const refusal = await whyNotAgree(call, me, other);
  if (refusal) throw new Refused(refusal);
  await noteFavours(call, me, other);
}

/** The same for presents, swaps and whatever else isn't open to everybody. */
export async function agreeAlone(call: Call, me: Side, other: Side) {
  await agree(call, me, other);
  await noteChosen(call, me, other);
}

/**
 * Asks both sides of a sale that is paid later. It counts from now on, or several bargains would pass one by one before
 * the first is paid.
 */
export async function promise(
  call: Call,
  { thing, buyer, until }: Bought,
  ...sides: [me: Side, other: Side]
) {
  const refusal = await whyNot(call, sides, thing);
  if (refusal) throw new Refused(refusal);
  const rows = sides.map(({ player, gain }) => {
    return { thing, buyer: buyer.id, player: player.id, gain: Math.round(gain), until };
  });
  await call.fill('promised_favours', rows);
}

/** Ends a promise that is kept, and noted like any other deal, or that nobody can keep any more. */
export function endPromise(call: Call, thing: string, buyer: string) {
  return call.all`delete from promised_favours where thing = ${thing} and buyer = ${buyer}`;
}

/** Takes a promise back. Whoever was told the price may still pay it, so it counts until then. */
export function takeBackPromise(call: Call, thing: string) {
  return call.all`update promised_favours set until = least(until, ${payableUntil(call)}) where thing = ${thing}`;
}

/** Refuses prices that their seller may never take, as nobody could pay them. */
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
  // Whatever is paid for what counts nothing, somebody's own $KORL is no favour.
  if (!worth && !call.isPlayMoney) return 0;
  const gain = (await coinsFor(call, korl)) - worth;
  return call.isPlayMoney ? gain : Math.min(0, gain);
}

/**
 * What a sale brings both sides, by what the thing counts for each. $KORL counts as if it were burned, and whoever asks
 * for much of it takes no coins from anybody. Play money is the city's, and counts like coins.
 */
export function saleSides(
  { isPlayMoney }: Reading,
  buyer: { player: Player; worth: number },
  seller: { player: Player; worth: number },
  paid: number,
  isKorl: boolean,
): [buyer: Side, seller: Side] {
  const [got, given] = [buyer.worth - paid, paid - seller.worth];
  const isOwnMoney = isKorl && !isPlayMoney;
  return [
    { player: buyer.player, gain: isOwnMoney ? Math.max(0, got) : got },
    { player: seller.player, gain: isOwnMoney ? Math.min(0, given) : given },
  ];
}
