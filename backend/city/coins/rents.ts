/** The rent of a player's businesses: what they earn a day, and what waits to be collected. */
import { missingKorl, NOT_FOR_SALE } from '../../../records/buildings.ts';
import type { CatalogItem } from '../../../records/city.ts';
import { zoneXY } from '../../../records/plots.ts';
import { comfort } from '../../../records/rent.ts';
import { DAY } from '../../../records/time.ts';
import { weekBegan } from '../../../records/week.ts';
import type { CoinName } from '../../content/coins.ts';
import { type Call, type Empire, ending, ledger, type Player, type Reading, together } from '../../define.ts';
import { noteForRace } from '../contests/race.ts';
import { levelOf } from '../economy/levels.ts';
import { ownersRent } from '../economy/markets/partners.ts';
import { dailyRent, starterBoost, timesFor } from '../economy/rent.ts';
import { debtSince, empireOf } from '../empire.ts';
import { type BuiltPlot, itemOn } from '../plots/buildings.ts';
import { keyOf, type Point } from '../plots/ground.ts';
import { surroundingsFor } from '../plots/surroundings.ts';
import { isOpen } from '../plots/works.ts';
import { type Part, partsWith, payPartners } from './agreements/parts.ts';
import { shiftsFor } from './agreements/shifts.ts';
import { playerOf } from './debts.ts';
import { payIncome } from './income.ts';
import { asEarlyShop } from './starter-boost.ts';
import { type Stretch, stretchesOf, waitingAt, withShifts } from './stretches.ts';

export const rentCoins = ledger({ rent: { income: 'rent' } });

/** What had grown in a till when it was last counted. */
interface Counted {
  counted_at: Date | null;
  coins: number | null;
  played: number | null;
}

interface Known extends BuiltPlot, Counted {
  /** It keeps the boost of small empires. */
  is_early: boolean;
}

export interface Business extends Point {
  /** Coins a day with all bonuses; none while the owner is in debt. */
  rent: number;
  /** The same without a worked shift, which is over in some hours. */
  usual: number;
  /** Coins that wait to be collected, with fractions. */
  waiting: number;
  /** What of it counts for the weekly race: it has grown since Monday, and without $KORL. */
  played: number;
  /** What other players own of both. */
  parts: Part[];
}

export interface Rents {
  businesses: Business[];
  /** What the player's homes add to every rent, as a share. */
  comfort: number;
  /** The same of all bonuses together. */
  bonus: number;
  /** What a new shop's rent is multiplied by once the empire is worth so much. */
  timesAt: (worth: number) => number;
}

/** Whether coins alone buy it. */
function isPlain({ hold_min, lvl }: CatalogItem) {
  return !hold_min && lvl < NOT_FOR_SALE;
}

/** The rents of all businesses, or only of the one on a plot. */
export async function rentsOf(call: Reading, player: Player, empire: Empire, only?: Point): Promise<Rents> {
  const buildings =
    await call.all<Known>`select x, y, item, building, upg, design, custom_cost, rent_from, ready_at,
      counted_at, coins, played, early_shops.building is not null as is_early
    from plots left join tills using (building, rent_from) left join early_shops using (building)
    where owner = ${player.id} and item is not null and damaged_at is null`;
  const standing = buildings.filter((building) => isOpen(building, call.now));
  const known = standing.flatMap((plot) => {
    const item = itemOn(plot);
    return item ? [{ ...plot, item }] : [];
  });
  const homes = known.filter(({ item }) => item.kind === 'home');
  const comfortOf = (some: typeof homes, level = empire.level) =>
    comfort(
      some.map(({ x, y, item }) => ({ perk: item.perk, place: zoneXY(x, y) })),
      level,
    );
  const comfortable = comfortOf(homes);
  const played = comfortOf(homes.filter(({ item }) => isPlain(item)));
  const isAsked = (plot: Point) => !only || keyOf(plot) === keyOf(only);
  const shops = known.filter((plot) => plot.item.kind === 'biz' && isAsked(plot));
  const [always, shifts, surroundings, parts] = await together([
    stretchesOf(call, player, empire, comfortable, played),
    shiftsFor(call, player),
    surroundingsFor(call, player, shops),
    partsWith(call, player),
  ]);
  // Nothing grows in debt. What waited before stays the owner's.
  const now = Number((await debtSince(call, player)) ?? call.now);
  const monday = weekBegan(call.now).getTime();
  const all = always.findLast(({ from }) => from <= now)?.all ?? { bonuses: [], factors: [] };
  const boosted = asEarlyShop(always, player, empire);
  const businesses = shops.map(({ x, y, item, building, upg, rent_from, ready_at, is_early, ...till }) => {
    const around = surroundings({ x, y, item });
    const stretches = withShifts(is_early ? boosted : always, shifts.get(building ?? 0) ?? []);
    // What only holders may build pays only holders.
    const isPaid = !missingKorl(item, empire.perks.hold);
    const rentIn = ({ all, worked }: Stretch) =>
      isPaid ? dailyRent(item, upg, { ...around, worked }, all) : 0;
    const current = player.balance < 0 ? undefined : stretches.findLast(({ from }) => from <= now);
    const emptied = Math.max(Number(rent_from ?? call.now), Number(ready_at));
    const counted = Math.max(emptied, Number(till.counted_at));
    const grownSince = (time: number, rent: (during: Stretch) => number) =>
      waitingAt(now, emptied, stretches, rent) - waitingAt(Math.min(time, now), emptied, stretches, rent);
    // Shifts are paid for, and so they count no more than $KORL.
    const playedIn = ({ played }: Stretch) => (isPlain(item) ? dailyRent(item, upg, around, played) : 0);
    return {
      x,
      y,
      rent: current ? rentIn(current) : 0,
      usual: current ? rentIn({ ...current, worked: false }) : 0,
      waiting: (till.coins ?? 0) + grownSince(counted, rentIn),
      played: (counted < monday ? 0 : (till.played ?? 0)) + grownSince(Math.max(counted, monday), playedIn),
      parts: parts.filter((part) => part.building === building),
    };
  });
  const bonus = all.bonuses.reduce((sum, share) => sum + share, 0);
  // A higher level leaves room for more comfort, and a small empire outgrows its boost.
  const daysHere = (call.now.getTime() - player.created_at.getTime()) / DAY;
  const timesAt = (worth: number) => {
    const more = comfortOf(homes, levelOf(worth)) - comfortable;
    const boost = starterBoost(daysHere, worth) / starterBoost(daysHere, empire.value);
    return boost * timesFor({ ...all, bonuses: [...all.bonuses, more] });
  };
  return { businesses, comfort: comfortable, bonus, timesAt };
}

/** What partners leave the owner of the rents of a day, or of what waits. */
export function forOwner(businesses: Business[], what: 'rent' | 'waiting' | 'played') {
  const left = businesses.map((business) =>
    ownersRent(
      business[what],
      business.parts.map(({ pct }) => pct),
    ),
  );
  return Math.floor(left.reduce((sum, coins) => sum + coins, 0));
}

/**
 * Pays out the waiting rent of some businesses, also to their partners, and begins anew. Whoever changes a business does
 * this first. The result is what the owner gets.
 */
export async function payRent(call: Call, player: Player, businesses: Business[], kind: CoinName = 'rent') {
  const amount = forOwner(businesses, 'waiting');
  await call.all`update plots set rent_from = ${call.now}
    where (x, y) in (select x, y from json_to_recordset(${JSON.stringify(businesses)}) as paid (x int, y int))`;
  for (const { waiting, parts } of businesses) await payPartners(call, player, waiting, parts);
  if (!amount) return 0;
  await together([
    payIncome(call, player, amount, kind),
    noteForRace(call, player.id, { played: forOwner(businesses, 'played') }),
    call.all`update players set earned = earned + ${amount} where id = ${player.id}`,
  ]);
  return amount;
}

/** Pays out what waits for a player, or only in the business on a plot, before something happens to it. */
export async function closeTill(call: Call, owner: Player, only?: Point) {
  const { businesses } = await rentsOf(call, owner, await empireOf(call, owner), only);
  return payRent(call, owner, businesses);
}

/** Whatever becomes of a business, its till is paid out to whoever has had it until then. */
export const tills = ending({
  settle: async (call, building) => closeTill(call, await playerOf(call, building.owner), building),
  end: (call, { building }) => call.all`delete from tills where building = ${building}`,
});
