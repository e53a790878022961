import { DAY } from '../../../records/time.ts';
import { startOfWeek } from '../../../records/week.ts';
import { parkRules, pricesOf } from '../../../records/worlds/zire-vivi/catalogue.ts';
import type { Cell } from '../../../records/worlds/zire-vivi/ground.ts';
import type { ParkItem, ParkStats } from '../../../records/worlds/zire-vivi/park.ts';
import { parkDay, placedIn } from '../../../records/worlds/zire-vivi/visitors.ts';
import { parkCatalogue } from '../../content/park/catalogue.ts';
import type { ParkItemDetails } from '../../content/park/item.ts';
import { tryInSavepoint } from '../../database/batches.ts';
import { type Call, everyStart, need, once, type Player, type Reading } from '../../define.ts';
import { inform } from '../players/notices.ts';
import { withdrawNotices } from '../withdraw-notices.ts';

export const byCode = new Map(parkCatalogue.map((item) => [item.code, item]));

export const parkShop = everyStart(async (call) => {
  await call.all`delete from park_catalogue`;
  await call.insert('park_catalogue', parkCatalogue);
});

export interface Park {
  owner: string;
  name: string | null;
  fee: number;
  day: ParkStats;
  till: number;
  till_at: Date;
  full_at: Date | null;
  /** All coins that the park has earned. */
  earned: number;
  /** The parts of `till` and of a day's income that count in the weekly race. */
  played: number;
  played_a_day: number;
}

export interface PlacedParkItem extends Omit<ParkItem, 'back'> {
  paid: number;
  in_korl: boolean;
}

type Owner = Pick<Player, 'id'>;

export function parkItem(code: string | null) {
  const item = byCode.get(code ?? '');
  need(item, 'bad_code');
  return item;
}

export function parkOf(call: Reading, { id }: Owner) {
  return call.one<Park>`select * from parks where owner = ${id}`;
}

export function itemsIn(call: Reading, { id }: Owner) {
  return call.all<PlacedParkItem>`select id, code, x, y, rot, price, paid, in_korl from park_items
    where owner = ${id} order by id`;
}

/** What visitors of the map come for, and what of it coins have paid for. */
export async function builtInPark(call: Reading, { id }: Owner) {
  const built = await call.one<{
    worth: number;
    forCoins: number;
  }>`select coalesce(sum(paid), 0)::bigint as worth,
      coalesce(sum(paid) filter (where not in_korl), 0)::bigint as "forCoins"
    from park_items where owner = ${id}`;
  return built ?? { worth: 0, forCoins: 0 };
}

/** Creates the park on first use. */
export async function openPark(call: Call, owner: Owner) {
  const existing = await parkOf(call, owner);
  if (existing) return existing;
  const fee = parkRules.fee.first;
  const park = { owner: owner.id, name: null, fee, day: parkDay([], fee), till: 0, till_at: call.now };
  await call.insert('parks', [park]);
  return { ...park, full_at: null, earned: 0, played: 0, played_a_day: 0 };
}

export function countEarned(call: Call, { id }: Owner, coins: number) {
  return call.all`update parks set earned = earned + ${coins} where owner = ${id}`;
}

/** Uncollected income, with fractions. `played` is the part that counts in the weekly race. */
export function uncollected({ till, played, till_at, full_at, day, played_a_day }: Park, now: Date) {
  const until = Math.min(now.getTime(), full_at?.getTime() ?? 0);
  const days = Math.max(0, until - till_at.getTime()) / DAY;
  return { coins: till + day.per_day * days, played: played + played_a_day * days };
}

/** Only counts income since Monday, like rent. */
export function playedInTill(park: Park, now: Date) {
  const days = (now.getTime() - startOfWeek(now).getTime()) / DAY;
  return Math.floor(Math.min(uncollected(park, now).played, park.played_a_day * days));
}

/** Updates a park's daily numbers. Pass the park as it was before the change, as past income depends on them. */
export async function updatePark(
  call: Call,
  park: Park,
  fee = park.fee,
  income = uncollected(park, call.now),
) {
  const owner = { id: park.owner };
  const standing = await itemsIn(call, owner);
  const placed = placedIn(standing, byCode);
  const day = parkDay(placed, fee);
  const withoutKorl = parkDay(
    placed.filter(({ standing: { in_korl } }) => !in_korl),
    fee,
  );
  const played_a_day = Math.min(day.per_day, withoutKorl.per_day);
  const built = standing.reduce((sum, { paid }) => sum + paid, 0);
  const full_at = income.coins >= 1 ? park.full_at : fullFrom(call.now, day);
  await call.all`update parks set fee = ${fee}, day = ${JSON.stringify(day)}, built = ${built},
      till = ${income.coins}, played = ${income.played}, played_a_day = ${played_a_day}, till_at = ${call.now},
      full_at = ${full_at} where owner = ${park.owner}`;
  if (full_at?.getTime() !== park.full_at?.getTime()) await notifyWhenFull(call, owner, full_at);
}

/** Parks from before guests took several rides earned too little until their owners changed something. */
export const recountedParks = once(async (call) => {
  const parks = await call.all<Park>`select * from parks where full_at is not null`;
  for (const park of parks)
    await tryInSavepoint(call, `recalculate the park of ${park.owner}`, () => updatePark(call, park));
});

function fullFrom(now: Date, { per_day }: ParkStats) {
  return per_day ? new Date(now.getTime() + parkRules.mostDays * DAY) : null;
}

async function notifyWhenFull(call: Call, { id }: Owner, at: Date | null) {
  const about = 'full till';
  await withdrawNotices(call, about, id);
  if (!at) return;
  const text = '🎢 The till of your Zire Vivi is full · empty it, and guests pay again';
  await inform(call, [id], { about, text, screen: 'park', world: 3, at });
}

interface NewParkItem {
  item: ParkItemDetails;
  at: Cell;
  paid: number;
  in_korl?: boolean;
}

/** Adds things to a park. Callers check that they fit. */
export function place(call: Call, { id: owner }: Owner, ...things: NewParkItem[]) {
  return call.insert(
    'park_items',
    things.map(({ item, at: [x, y], paid, in_korl = false }) => {
      const price = pricesOf(item)?.first ?? null;
      return { owner, code: item.code, x, y, price, paid, in_korl, rot: 0 };
    }),
  );
}
