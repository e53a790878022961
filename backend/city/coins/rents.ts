import { missingKorl, NOT_FOR_SALE } from '../../../records/buildings.ts';
import type { CatalogItem } from '../../../records/city.ts';
import { zoneXY } from '../../../records/plots.ts';
import { comfort } from '../../../records/rent.ts';
import { DAY } from '../../../records/time.ts';
import { startOfWeek } from '../../../records/week.ts';
import type { CoinName } from '../../content/coins.ts';
import { type Call, type Empire, ending, ledger, type Player, type Reading, together } from '../../define.ts';
import { countForRace } from '../contests/race.ts';
import { levelOf } from '../economy/levels.ts';
import { ownersRent } from '../economy/markets/partners.ts';
import { dailyRent, starterBoost, timesFor } from '../economy/rent.ts';
import { debtSince, empireOf } from '../empire.ts';
import { type BuiltPlot, itemOn } from '../plots/buildings.ts';
import { isOpen } from '../plots/construction.ts';
import { keyOf, type Point } from '../plots/ground.ts';
import { surroundingsFor } from '../plots/surroundings.ts';
import { type Partnership, partsWith, payPartners } from './agreements/parts.ts';
import { shiftsFor } from './agreements/shifts.ts';
import { type BonusPeriod, bonusPeriods, splitByShifts, uncollectedRent } from './bonus-periods.ts';
import { playerOf } from './debts.ts';
import { payIncome } from './income.ts';
import { withStarterBoost } from './starter-boost.ts';

export const rentCoins = ledger({ rent: { income: 'rent' } });

/** The uncollected rent at the last count. */
interface LastCount {
  counted_at: Date | null;
  coins: number | null;
  played: number | null;
}

interface BuildingRow extends BuiltPlot, LastCount {
  /** Keeps the boost of small empires. */
  is_early: boolean;
}

export interface Business extends Point {
  /** Coins a day; 0 while the owner is in debt. */
  rent: number;
  /** The same without a shift, which ends after some hours. */
  usual: number;
  /** Uncollected coins, with fractions. */
  waiting: number;
  /** The part that counts in the weekly race. */
  played: number;
  parts: Partnership[];
}

export interface Rents {
  businesses: Business[];
  /** The bonus from the player's homes, as a fraction. */
  comfort: number;
  /** All bonuses together, as a fraction. */
  bonus: number;
  /** The factor on a new shop's rent once the empire has this worth. */
  timesAt: (worth: number) => number;
}

/** Whether it's sold for coins alone. */
function isSoldForCoins({ hold_min, lvl }: CatalogItem) {
  return !hold_min && lvl < NOT_FOR_SALE;
}

/** Only computes one business if `only` is given. */
export async function rentsOf(call: Reading, player: Player, empire: Empire, only?: Point): Promise<Rents> {
  const buildings =
    await call.all<BuildingRow>`select x, y, item, building, upg, design, custom_cost, rent_from, ready_at,
      counted_at, coins, played, early_shops.building is not null as is_early
    from plots left join tills using (building, rent_from) left join early_shops using (building)
    where owner = ${player.id} and item is not null and damaged_at is null`;
  const open = buildings.filter((building) => isOpen(building, call.now));
  const rentable = open.flatMap((plot) => {
    const item = itemOn(plot);
    return item ? [{ ...plot, item }] : [];
  });
  const homes = rentable.filter(({ item }) => item.kind === 'home');
  const comfortOf = (counted: typeof homes, level = empire.level) =>
    comfort(
      counted.map(({ x, y, item }) => ({ perk: item.perk, place: zoneXY(x, y) })),
      level,
    );
  const totalComfort = comfortOf(homes);
  const played = comfortOf(homes.filter(({ item }) => isSoldForCoins(item)));
  const isAsked = (plot: Point) => !only || keyOf(plot) === keyOf(only);
  const shops = rentable.filter((plot) => plot.item.kind === 'biz' && isAsked(plot));
  const [ownerPeriods, shifts, surroundings, parts] = await together([
    bonusPeriods(call, player, empire, totalComfort, played),
    shiftsFor(call, player),
    surroundingsFor(call, player, shops),
    partsWith(call, player),
  ]);
  // Rent stops growing when its owner falls into debt.
  const now = Number((await debtSince(call, player)) ?? call.now);
  const monday = startOfWeek(call.now).getTime();
  const all = ownerPeriods.findLast(({ from }) => from <= now)?.all ?? { bonuses: [], factors: [] };
  const boosted = withStarterBoost(ownerPeriods, player, empire);
  const businesses = shops.map(({ x, y, item, building, upg, rent_from, ready_at, is_early, ...stored }) => {
    const around = surroundings({ x, y, item });
    const periods = splitByShifts(is_early ? boosted : ownerPeriods, shifts.get(building ?? 0) ?? []);
    // Buildings for $KORL holders only earn rent while their owner still is one.
    const isPaid = !missingKorl(item, empire.perks.hold);
    const rentIn = ({ all, worked }: BonusPeriod) =>
      isPaid ? dailyRent(item, upg, { ...around, worked }, all) : 0;
    const current = player.balance < 0 ? undefined : periods.findLast(({ from }) => from <= now);
    const emptied = Math.max(Number(rent_from ?? call.now), Number(ready_at));
    const counted = Math.max(emptied, Number(stored.counted_at));
    const grownSince = (time: number, rent: (period: BonusPeriod) => number) =>
      uncollectedRent(now, emptied, periods, rent) -
      uncollectedRent(Math.min(time, now), emptied, periods, rent);
    // Shifts are paid for, so the race doesn't count them.
    const playedIn = ({ played }: BonusPeriod) =>
      isSoldForCoins(item) ? dailyRent(item, upg, around, played) : 0;
    return {
      x,
      y,
      rent: current ? rentIn(current) : 0,
      usual: current ? rentIn({ ...current, worked: false }) : 0,
      waiting: (stored.coins ?? 0) + grownSince(counted, rentIn),
      played: (counted < monday ? 0 : (stored.played ?? 0)) + grownSince(Math.max(counted, monday), playedIn),
      parts: parts.filter((part) => part.building === building),
    };
  });
  const bonus = all.bonuses.reduce((sum, share) => sum + share, 0);
  // A higher level allows more comfort, and a larger empire loses the starter boost.
  const daysHere = (call.now.getTime() - player.created_at.getTime()) / DAY;
  const timesAt = (worth: number) => {
    const more = comfortOf(homes, levelOf(worth)) - totalComfort;
    const boost = starterBoost(daysHere, worth) / starterBoost(daysHere, empire.value);
    return boost * timesFor({ ...all, bonuses: [...all.bonuses, more] });
  };
  return { businesses, comfort: totalComfort, bonus, timesAt };
}

/** The owner's share, after the partners' parts. */
export function ownersShare(businesses: Business[], field: 'rent' | 'waiting' | 'played') {
  const left = businesses.map((business) =>
    ownersRent(
      business[field],
      business.parts.map(({ pct }) => pct),
    ),
  );
  return Math.floor(left.reduce((sum, coins) => sum + coins, 0));
}

/** Also pays partners, and starts again from zero. Call this before a business changes. Returns the owner's share. */
export async function payRent(call: Call, player: Player, businesses: Business[], kind: CoinName = 'rent') {
  const amount = ownersShare(businesses, 'waiting');
  await call.all`update plots set rent_from = ${call.now}
    where (x, y) in (select x, y from json_to_recordset(${JSON.stringify(businesses)}) as paid (x int, y int))`;
  for (const { waiting, parts } of businesses) await payPartners(call, player, waiting, parts);
  if (!amount) return 0;
  await together([
    payIncome(call, player, amount, kind),
    countForRace(call, player.id, { played: ownersShare(businesses, 'played') }),
    call.all`update players set earned = earned + ${amount} where id = ${player.id}`,
  ]);
  return amount;
}

/** Call this before something happens to a player's businesses, or to the one at `only`. */
export async function payOutRent(call: Call, owner: Player, only?: Point) {
  const { businesses } = await rentsOf(call, owner, await empireOf(call, owner), only);
  return payRent(call, owner, businesses);
}

/** The previous owner gets the uncollected rent. */
export const tills = ending({
  settle: async (call, building) => payOutRent(call, await playerOf(call, building.owner), building),
  end: (call, { building }) => call.all`delete from tills where building = ${building}`,
});
