import { dayOf, nextMidnight } from '../../../records/day.ts';
import type { MapIncome, PayingMap } from '../../../records/money/map-income.ts';
import { ISLAND } from '../../../records/plots.ts';
import { payIncome } from '../../city/coins/income.ts';
import { recordAction } from '../../city/earning/doings.ts';
import { type LastClaim, streakOf } from '../../city/earning/streaks.ts';
import { incomeBonuses, mapIncome } from '../../city/economy/rewards.ts';
import { builtFarAway, notifyOfGuests } from '../../city/far-maps/places.ts';
import { korlBonus } from '../../city/korl-goods.ts';
import { builtAtLakes } from '../../city/lakes/lots.ts';
import { palaceBoost } from '../../city/palace.ts';
import { builtInPark } from '../../city/park/parks.ts';
import { ownedInVillage } from '../../city/village/homes.ts';
import { ledger, need, type Player, proc, type Reading, reads, recordPart } from '../../define.ts';

export const visitorCoins = ledger({
  visitors: { income: 'rent' },
  'far visitors': { income: 'rent' },
});

/** The value of a player's buildings on each map, except with these deeds. `forCoins` is the part paid in coins. */
async function builtBy(call: Reading, me: Player, excluded: number[]) {
  const built = await call.one<{ worth: number; deco: number; biz: number }>`select
      coalesce(sum(coalesce(custom_cost, worth[upg + 1])), 0)::bigint as worth,
      count(*) filter (where kind = 'deco' and code not in ('road', 'path')) as deco,
      count(*) filter (where kind = 'biz') as biz
    from plots join items on code = item
    where owner = ${me.id} and x < ${ISLAND} and damaged_at is null
      and coalesce(ready_at <= ${call.now}, true) and coalesce(deed <> all(${excluded}), true)`;
  const { worth = 0, deco = 0, biz = 0 } = built ?? {};
  const park = await builtInPark(call, me);
  const near = { zezo: worth, lake: await builtAtLakes(call, me) };
  const values = {
    ...near,
    farm: await ownedInVillage(call, me, excluded),
    park: park.worth,
    ...(await builtFarAway(call, me)),
  };
  return {
    forCoins: { ...near, park: park.forCoins },
    values,
    deco,
    biz,
    maps: Object.values(values).filter((value) => value > 0).length,
  };
}

/** Whether the player has a palace that hasn't raised any income today. Otherwise, players could pass it on. */
async function hasUnseenPalace(call: Reading, { id }: Player, today: string) {
  const palace = await call.one`select from tokens join wallets on address = holder
    where contract = 'palaces' and player = ${id} and visited_on is distinct from ${today}::date`;
  return Boolean(palace);
}

async function incomeOf(call: Reading, me: Player): Promise<MapIncome & { played: number }> {
  const today = dayOf(call.now);
  const last = await call.one<LastClaim & { total: number }>`select day, streak, total
    from map_income where player = ${me.id}`;
  const { claimed, streak } = await streakOf(call, me, last, 'visitors', 'far visitors');
  // Visitors only pay once a day for a building with a deed, even if the deed has a new owner.
  const visited = await call.all<{ token: number }>`select token from tokens
    where contract = 'deeds' and visited_on = ${today}::date`;
  const deeds = claimed ? [] : visited.map(({ token }) => token);
  const left = await builtBy(call, me, deeds);
  const all = left.maps || !deeds.length ? left : await builtBy(call, me, []);
  const ready = !claimed && all.maps === left.maps;
  const { forCoins, values, deco, biz, maps } = all;
  const boosters = await korlBonus(call, me);
  const palace = ready && !(await hasUnseenPalace(call, me, today)) ? 1 : await palaceBoost(call, me);
  const bonus = incomeBonuses(maps, streak, boosters);
  const paid = (built: Partial<typeof values>, bought = boosters) =>
    Math.floor(mapIncome(built, streak, bought) * palace);
  return {
    parts: {
      zezo: mapIncome({ zezo: values.zezo }, 0),
      lake: mapIncome({ lake: values.lake }, 0),
      farm: mapIncome({ farm: values.farm }, 0),
      park: mapIncome({ park: values.park }, 0),
      snow: mapIncome({ snow: values.snow }, 0),
      neon: mapIncome({ neon: values.neon }, 0),
    },
    values,
    deco,
    biz,
    maps,
    bonus_pct: perCent(bonus.maps),
    streak_pct: perCent(bonus.streak),
    boost_pct: perCent(bonus.boosters),
    palace_pct: perCent(palace - 1),
    amount: paid(values),
    played: paid(forCoins, 0),
    streak,
    total: last?.total ?? 0,
    ready,
    next_at: nextMidnight(call.now).toISOString(),
  };
}

export const builtOn = recordPart(async (call, me) => {
  const values: Partial<Record<PayingMap, number>> = {
    lake: await builtAtLakes(call, me),
    ...(await builtFarAway(call, me)),
  };
  const maps = Object.keys(values) as PayingMap[];
  return { built_on: maps.filter((map) => values[map]) };
});

function perCent(share: number) {
  return Math.round(10_000 * share) / 100;
}

/** What visitors pay once a day for everything that the player has built. */
export const empire_tourism_me = reads({}, async (call): Promise<MapIncome> => {
  const { played: _, ...income } = await incomeOf(call, await call.me());
  return income;
});

export const empire_tourism_claim = proc({}, async (call) => {
  const me = await call.me();
  const { ready, amount, played, values, streak, total, palace_pct } = await incomeOf(call, me);
  need(ready, 'not_ready');
  need(amount, 'nothing_built');
  await call.all`insert into map_income values (${me.id}, ${dayOf(call.now)}, ${streak + 1}, ${total + amount})
    on conflict (player) do update set day = excluded.day, streak = excluded.streak, total = excluded.total`;
  await call.all`update tokens set visited_on = ${dayOf(call.now)}::date from wallets
    where (contract = 'deeds' or contract = 'palaces' and ${palace_pct > 0}) and holder = address and player = ${me.id}`;
  await payIncome(call, me, played, 'visitors');
  await payIncome(call, me, amount - played, 'far visitors');
  if (values.snow || values.neon) await notifyOfGuests(call, me);
  await recordAction(call, me, 'claimMapIncome');
  return { amount };
});
