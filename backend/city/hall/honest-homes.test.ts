import { expect, test } from 'vitest';
import { type Caller, testCity } from '../../testing/city.ts';
import { logo, makeEligible } from '../../testing/clans.ts';
import { shareHome } from '../../testing/homes.ts';
import { clearLand, enrich, give } from '../../testing/land.ts';
import { hutPrices } from '../economy/markets/rentals.ts';
import { winnersAmong } from './persons.ts';

const city = testCity();

/** Players who win nothing, with the ranking in this order or reversed. */
function passedOver(players: Caller[]) {
  return city.atomic(async (call) => {
    const missing: number[] = [];
    for (const ranking of [players, players.toReversed()]) {
      const rows = ranking.map(({ id }) => ({ player: id }));
      const won = await winnersAmong(call, rows, rows.length);
      missing.push(
        ...rows
          .filter((row) => !won.includes(row))
          .map(({ player }) => players.findIndex(({ id }) => id === player)),
      );
    }
    return missing;
  });
}

/** A sale, a rental, a loan that is paid back, and a present. */
async function deal(one: Caller, other: Caller, otherName: string, plot: { x: number; y: number }) {
  const ski = await city.atomic(async (call) => {
    await call.insert('plots', [{ ...plot, owner: one.id, land: 9_000, paid: 9_000 }]);
    return call.one<{
      id: number;
    }>`insert into vehicles (owner, model, paid) values (${other.id}, 'jetski', 0) returning id`;
  });
  await one.empire_list_sale2({ p_x: plot.x, p_y: plot.y, p_price: 2_000 });
  const [listing] = (await one.empire_me()).perks?.listings ?? [];
  await other.empire_buy_listing({ p_id: listing?.id ?? 0 });
  await other.empire_water_offer2({ p_car: ski?.id ?? 0, p_price: hutPrices.jetski });
  await one.empire_water_rent({ p_car: ski?.id ?? 0, p_days: 1 });
  await one.empire_loan_offer({ p_to: otherName, p_amount: 5_000, p_interest_bps: 0, p_days: 7 });
  const [loan] = (await other.empire_me()).loans;
  await other.empire_loan_answer({ p_id: loan?.id ?? 0, p_accept: true });
  await other.empire_loan_close({ p_id: loan?.id ?? 0 });
  await one.empire_gift({ p_handle: otherName, p_amount: 1_000 });
}

test('family, classmates and neighbours on one network can win after eight weeks of trades', async () => {
  const names = Array.from({ length: 15 }, (_, index): `@${string}` => `@Ada${index}`);
  const players = await city.players(...names);
  await makeEligible(city, ...players);
  await clearLand(city);
  for (const player of players) {
    await enrich(city, player, 300_000);
    await give(city, player, 500_000);
  }
  await city.atomic(async (call) => {
    const look = {
      name: 'Oak',
      tag: 'OAK',
      motto: '',
      logo,
      xp: 0,
      level: 1,
      by_player: true,
      created_at: call.now,
    };
    await call.insert('clans', [{ id: -1, ...look }]);
    await call.all`update players set clan = -1, clan_role = 'member', clan_since = ${call.now} where account is not null`;
  });
  const places = { home: players.slice(0, 3), school: players.slice(3, 5), phone: players.slice(5) };
  for (let week = 0; week < 8; week++) {
    for (const [y, [place, group]] of Object.entries(places).entries()) {
      await shareHome(city, group, 7, { place });
      // Players can only help those who have earned less.
      const [one, other] = [group[week % group.length], group[(week + 1) % group.length]];
      if (!one || !other) continue;
      await city.atomic(
        (call) => call.all`update players set earned = case when id = ${one.id} then 2000000 else 100000 end
        where id = any(${group.map(({ id }) => id)})`,
      );
      await deal(one, other, names[players.indexOf(other)] ?? '', {
        x: 40 + (week % 7),
        y: 40 + 2 * y + Math.floor(week / 7),
      });
    }
    expect(await passedOver(players)).toEqual([]);
    city.wait(24 * 7);
  }
});
