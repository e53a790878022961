import { minuteOf } from '../../../records/day.ts';
import { hotRules } from '../../../records/markets/hot-properties.ts';
import { HOUR, MINUTE } from '../../../records/time.ts';
import { type HotSpot, hotSpots } from '../../content/town/hot-properties.ts';
import type { Call, Player, Reading } from '../../define.ts';
import { recordFavours } from '../coins/favours.ts';
import { inCoins } from '../economy/amounts.ts';
import { nextPrice, prize, splitPrice, timeLeft } from '../economy/markets/hot-properties.ts';
import { addNews } from '../hall/news.ts';
import { inform } from '../players/notices.ts';
import { withdrawNotices } from '../withdraw-notices.ts';

/** The ledger's name for these coins. */
export const HOT_COINS = 'hot properties';

export interface HotRound {
  number: number;
  ends_at: Date;
  vault: number;
  key: string | null;
}

interface Sale {
  id: number;
  spot: string;
  buyer: string;
  price: number;
  buys: number;
}

export interface Spot extends HotSpot {
  /** Undefined while the spot has no owner. */
  sale: Sale | undefined;
  buys: number;
}

/** The new end of the round after a sale. */
function endAfter(now: Date, endsAt: Date) {
  const left = (endsAt.getTime() - now.getTime()) / MINUTE;
  return new Date(now.getTime() + timeLeft(left, minuteOf(now)) * MINUTE);
}

export function endOfRound(now: Date) {
  return endAfter(now, new Date(now.getTime() + hotRules.mostHours * HOUR));
}

export async function roundOf(call: Reading) {
  return (await call.one<HotRound>`select * from hot_rounds where payout is null`) as HotRound;
}

export async function spotsOf(call: Reading, { number }: HotRound): Promise<Spot[]> {
  const sales = await call.all<Sale>`select distinct on (spot) id, spot, buyer, price,
      count(*) over (partition by spot) as buys
    from hot_sales where round = ${number} order by spot, id desc`;
  const bySpot = new Map(sales.map((sale) => [sale.spot, sale]));
  return hotSpots.map((spot) => {
    const sale = bySpot.get(spot.id);
    return { ...spot, sale, buys: sale?.buys ?? 0, price: sale ? nextPrice(sale.price) : spot.price };
  });
}

/** Also records what each owner has gained. */
async function payOwners(call: Call, parts: { sale: Sale; coins: number; gain: number }[]) {
  const players = await call.all<Player>`select * from players
    where id = any(${parts.map(({ sale }) => sale.buyer)}) order by id`;
  for (const { sale, gain } of parts)
    await call.all`update hot_sales set gained = gained + ${gain} where id = ${sale.id}`;
  for (const player of players) {
    const own = parts.filter(({ sale }) => sale.buyer === player.id);
    const sum = (field: 'coins' | 'gain') => own.reduce((total, part) => total + part[field], 0);
    if (!sum('coins')) continue;
    await call.pay(player.id, sum('coins'), HOT_COINS);
    await recordFavours(call, { player, gain: sum('gain') });
  }
}

export async function sellSpot(call: Call, buyer: Player, spot: Spot, round: HotRound, spots: Spot[]) {
  const { price, sale } = spot;
  const { seller, owners, vault } = splitPrice(price);
  await call.pay(buyer.id, -price, HOT_COINS);
  if (sale) {
    const others = spots.flatMap((other) => (other === spot ? [] : (other.sale ?? [])));
    const share = Math.floor(owners / others.length);
    await payOwners(call, [
      { sale, coins: seller, gain: seller - sale.price },
      ...others.map((other) => ({ sale: other, coins: share, gain: share })),
    ]);
    const text = `🔑 ${spot.name} · ${buyer.handle} bought it from you · +${inCoins(seller)}`;
    await inform(call, [sale.buyer], { about: `hot sale ${sale.id}`, text, screen: 'hot' });
  }
  await call.all`insert into hot_sales (round, spot, buyer, seller, price, at)
    values (${round.number}, ${spot.id}, ${buyer.id}, ${sale?.buyer ?? null}, ${price}, ${call.now})`;
  await call.all`update hot_rounds set vault = vault + ${vault}, ends_at = ${endAfter(call.now, round.ends_at)}
    where number = ${round.number}`;
}

/** The subject of notices about the key and the winner. */
function aboutRound({ number }: HotRound) {
  return `hot round ${number}`;
}

/** Tells the player who has lost the key. */
export async function giveKey(call: Call, buyer: Player, round: HotRound, seller: string | undefined) {
  await call.all`update hot_rounds set key = ${buyer.id} where number = ${round.number}`;
  const about = aboutRound(round);
  await withdrawNotices(call, about, buyer.id);
  // The seller has already been told of the sale.
  if (!round.key || [buyer.id, seller].includes(round.key)) return;
  const text = `🔑 ${buyer.handle} took the Vault key from you`;
  await inform(call, [round.key], { about, text, screen: 'hot' });
}

/** Extends the round if no player has the key. */
export async function endWhenDue(call: Call) {
  const round = await roundOf(call);
  if (round.ends_at > call.now) return;
  const { number, vault, key } = round;
  if (!key) {
    await call.all`update hot_rounds set ends_at = ${endOfRound(call.now)} where number = ${number}`;
    return;
  }
  const payout = prize(vault);
  await withdrawNotices(call, aboutRound(round));
  await call.all`update hot_rounds set payout = ${payout}, ended_at = ${call.now} where number = ${number}`;
  await call.all`insert into hot_rounds (number, ends_at, vault)
    values (${number + 1}, ${endOfRound(call.now)}, ${vault - payout})`;
  const winner = (await call.one<Player>`select * from players where id = ${key}`) as Player;
  await clearSpots(call, round, `🔑 ${winner.handle} won ${inCoins(payout)} from the Vault`);
  await call.pay(key, payout, HOT_COINS);
  await recordFavours(call, { player: winner, gain: payout });
  const price = inCoins(payout);
  await addNews(call, 'hotWin', { player: winner.handle, price });
  const text = `🔑 You won ${price} from the Vault`;
  await inform(call, [key], { about: aboutRound(round), text, screen: 'hot' });
}

/** Players who are left with a spot have paid its last owner for nothing. */
async function clearSpots(call: Call, round: HotRound, outcome: string) {
  const spots = await spotsOf(call, round);
  const losers = spots.flatMap(({ sale }) => (sale && sale.buyer !== round.key ? sale.buyer : []));
  const text = `${outcome} · your hot spots are free again`;
  await inform(call, losers, { about: aboutRound(round), text, screen: 'hot' });
  for (const { sale } of spots) {
    if (!sale) continue;
    const loser = await call.one<Player>`select players.* from hot_sales
        join players on players.id = buyer join players sellers on sellers.id = seller
      where hot_sales.id = ${sale.id} and sellers.account is not null`;
    if (loser) await recordFavours(call, { player: loser, gain: -sale.price });
  }
}
