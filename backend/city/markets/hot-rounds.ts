/** The rounds of Hot Properties: who owns which spot, what lies in the Vault, and who gets it. */
import { minuteOf } from '../../../records/day.ts';
import { MINUTE } from '../../../records/time.ts';
import { type HotSpot, hotSpots } from '../../content/town/hot-properties.ts';
import type { Call, Player, Reading } from '../../define.ts';
import { noteFavours } from '../coins/favours.ts';
import { inCoins } from '../economy/amounts.ts';
import { nextPrice, partsOf, prize, timeLeft } from '../economy/markets/hot-properties.ts';
import { tell } from '../hall/news.ts';
import { passOver } from '../pass-over.ts';
import { inform } from '../players/notices.ts';

/** What the ledger calls it. */
export const HOT_COINS = 'hot properties';

export interface HotRound {
  number: number;
  ends_at: Date;
  vault: number;
  key: string | null;
}

/** What happened to a spot last. */
interface Sale {
  id: number;
  spot: string;
  buyer: string;
  price: number;
  buys: number;
}

export interface Spot extends HotSpot {
  /** The sale that gave it to its owner, if it has one. */
  sale: Sale | undefined;
  buys: number;
}

/** When the round ends after a sale. */
function endAfter(now: Date, endsAt: Date) {
  const left = (endsAt.getTime() - now.getTime()) / MINUTE;
  return new Date(now.getTime() + timeLeft(left, minuteOf(now)) * MINUTE);
}

/** When a new round ends. */
export function endOfRound(now: Date) {
  return endAfter(now, new Date(now.getTime() + 24 * 60 * MINUTE));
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

/** Gives coins to the owners of some spots, and notes what that is worth to each of them. */
async function payOwners(call: Call, parts: { sale: Sale; coins: number; gain: number }[]) {
  const players = await call.all<Player>`select * from players
    where id = any(${parts.map(({ sale }) => sale.buyer)}) order by id`;
  for (const { sale, gain } of parts)
    await call.all`update hot_sales set gained = gained + ${gain} where id = ${sale.id}`;
  for (const player of players) {
    const own = parts.filter(({ sale }) => sale.buyer === player.id);
    const sum = (what: 'coins' | 'gain') => own.reduce((total, part) => total + part[what], 0);
    if (!sum('coins')) continue;
    await call.pay(player.id, sum('coins'), HOT_COINS);
    await noteFavours(call, { player, gain: sum('gain') });
  }
}

/** Sells a spot to its next owner, and shares out the price. */
export async function sellSpot(call: Call, buyer: Player, spot: Spot, round: HotRound, spots: Spot[]) {
  const { price, sale } = spot;
  const { seller, owners, vault } = partsOf(price);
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

/** What word of the key and of who has won belongs to. */
function aboutRound({ number }: HotRound) {
  return `hot round ${number}`;
}

/** Gives the key to whoever has bought a spot. Who held it learns that they have to take it back. */
export async function giveKey(call: Call, buyer: Player, round: HotRound, seller: string | undefined) {
  await call.all`update hot_rounds set key = ${buyer.id} where number = ${round.number}`;
  const about = aboutRound(round);
  await passOver(call, about, buyer.id);
  // The seller has heard of the sale.
  if (!round.key || [buyer.id, seller].includes(round.key)) return;
  const text = `🔑 ${buyer.handle} took the Vault key from you`;
  await inform(call, [round.key], { about, text, screen: 'hot' });
}

/** Ends the round when its time is up, whoever looks first. One that nobody has the key of goes on. */
export async function endWhenDue(call: Call) {
  const round = await roundOf(call);
  if (round.ends_at > call.now) return;
  const { number, vault, key } = round;
  if (!key) {
    await call.all`update hot_rounds set ends_at = ${endOfRound(call.now)} where number = ${number}`;
    return;
  }
  const payout = prize(vault);
  await passOver(call, aboutRound(round));
  await call.all`update hot_rounds set payout = ${payout}, ended_at = ${call.now} where number = ${number}`;
  await call.all`insert into hot_rounds (number, ends_at, vault)
    values (${number + 1}, ${endOfRound(call.now)}, ${vault - payout})`;
  const winner = (await call.one<Player>`select * from players where id = ${key}`) as Player;
  await forgetSpots(call, round, `🔑 ${winner.handle} won ${inCoins(payout)} from the Vault`);
  await call.pay(key, payout, HOT_COINS);
  await noteFavours(call, { player: winner, gain: payout });
  const price = inCoins(payout);
  await tell(call, 'hotWin', { player: winner.handle, price });
  const text = `🔑 You won ${price} from the Vault`;
  await inform(call, [key], { about: aboutRound(round), text, screen: 'hot' });
}

/** Whoever is left with a spot of another player has paid that player for nothing. */
async function forgetSpots(call: Call, round: HotRound, outcome: string) {
  const spots = await spotsOf(call, round);
  const losers = spots.flatMap(({ sale }) => (sale && sale.buyer !== round.key ? sale.buyer : []));
  const text = `${outcome} · your hot spots are free again`;
  await inform(call, losers, { about: aboutRound(round), text, screen: 'hot' });
  for (const { sale } of spots) {
    if (!sale) continue;
    const loser = await call.one<Player>`select players.* from hot_sales
        join players on players.id = buyer join players sellers on sellers.id = seller
      where hot_sales.id = ${sale.id} and sellers.account is not null`;
    if (loser) await noteFavours(call, { player: loser, gain: -sale.price });
  }
}
