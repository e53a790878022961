import fs from 'node:fs';
import { expect, test } from 'vitest';
import { DAY, HOUR, WEEK } from '../../records/time.ts';
import { parseWrites } from '../database/parse-writes.ts';
import { testCity } from '../testing/city.ts';
import { newNoticesOf } from '../testing/notices.ts';
import { inform } from './players/notices.ts';
import { standstill, UNAFFECTED } from './standstills.ts';

const city = testCity();

test.each([
  ['for ten minutes', { before: 1 / 12, closed: 1 / 6, after: 1 / 12 }],
  ['for a day', { before: 12, closed: 24, after: 12 }],
  ['for days', { before: 30, closed: 77, after: 25 }],
  ['at night, and opens in the evening', { before: 21, closed: 20, after: 1 }],
  ['all day but for an hour, and opens late', { before: 23.5, closed: 23.75, after: 1 }],
  ['from Friday at 18 to Monday at 9', { before: 23, closed: 63, after: 8 }],
  ['from Sunday to Saturday', { before: 19, closed: 134, after: 5 }],
])("others' deadlines hardly change if the city is down %s", async (_, hours) => {
  const [anna, ben] = await city.players('@Anna', '@Ben');
  const thing = { kind: 'pet', item: {} };
  await city.atomic(async (call) => {
    const until = new Date(call.now.getTime() + hours.before * HOUR);
    await call.all`update hot_rounds set ends_at = ${until}`;
    await call.insert('auctions', [{ ...thing, thing: 1, seller: anna.id, start: 5, ends_at: until }]);
    await call.insert('clashes', [{ began_at: call.now, ends_at: until }]);
    const won = { owner: anna.id, bidder: ben.id, price: 5, currency: 'korl', made_at: call.now };
    await call.insert('offers', [{ ...thing, ...won, thing: 2, status: 'accepted', until }]);
    const aWeekBefore = new Date(Number(until) - WEEK);
    await call.insert('offers', [{ ...thing, ...won, thing: 3, status: 'open', made_at: aWeekBefore }]);
    await call.insert('promised_favours', [
      { thing: 'pet 2', buyer: ben.id, player: anna.id, gain: 5, until },
    ]);
    const loan = { lender: anna.id, borrower: ben.id, amount: 5, interest_bps: 0, term_days: 1 };
    await call.insert('loans', [{ ...loan, status: 'active', offered_at: call.now, due_at: until }]);
    await call.insert('loans', [{ ...loan, status: 'offered', offered_at: aWeekBefore }]);
    await call.insert('craft_rides', [{ rider: ben.id, model: 'jetski', until }]);
    const trade = { sender: anna.id, receiver: ben.id, gives: '[]', gets: '[]' };
    await call.insert('player_trades', [
      { ...trade, kind: 'items', made_at: new Date(Number(until) - 3 * DAY) },
    ]);
    await call.all`insert into clash_challenges (clan, other, at)
      select min(id), max(id), ${new Date(Number(until) - DAY)} from clans`;
    const building = { code: 'skyscraper', serial: 1, owner: anna.id, tenant: ben.id };
    await call.insert('editions', [{ ...building, rented_until: until }]);
    await call.all`insert into jobs values ('the last one', ${call.now})`;
    await inform(call, [ben.id], { about: 'auction 1', text: 'You won', screen: 'auction', until });
    await inform(call, [ben.id], { about: 'trade 1', text: 'Anna offers a trade', screen: 'trades', until });
    await inform(call, [ben.id], { about: 'loan 2', text: 'Anna offers a loan', screen: 'clan', until });
    await inform(call, [ben.id], { about: 'bid for pet 3', text: 'Anna bids', screen: 'offers', until });
    const meanwhile = new Date(call.now.getTime() + (hours.closed / 2) * HOUR);
    const meetup = { about: 'meetup 1', text: 'It has begun', screen: 'events' };
    await inform(call, [ben.id], { ...meetup, until: meanwhile });
    await inform(call, [ben.id], { about: 'loan 1', text: 'Repay it', screen: 'clan', at: until });
  });
  city.wait(hours.closed);
  const start = () => city.atomic((call) => standstill.run(call));
  const hoursLeft = () =>
    city.atomic(
      (call) =>
        call.all<{ name: string; left: number }>`
        select name, round(extract(epoch from at - ${call.now}) / 36) / 100 as left from (
          select 'auction' as name, ends_at as at from auctions union all select 'clash', ends_at from clashes
          union all select 'hot round', ends_at from hot_rounds
          union all select 'bid', coalesce(until, made_at + interval '7 days') from offers
          union all select 'promise', until from promised_favours
          union all select 'loan', coalesce(due_at, offered_at + interval '7 days') from loans
          union all select 'ride', until from craft_rides
          union all select 'building', rented_until from editions
          union all select 'trade', made_at + interval '3 days' from player_trades
          union all select 'challenge', at + interval '1 day' from clash_challenges
          union all select 'notice', coalesce(until, at) from notices where about ~ '^(auction|bid|loan|trade) '
        ) running order by 1`,
    );
  await start();
  const left = await hoursLeft();
  expect(left).toEqual(left.map(({ name }) => ({ name, left: Math.round(100 * hours.after) / 100 })));
  expect(left).toHaveLength(17);
  await start();
  expect(await hoursLeft(), 'a second server starts').toEqual(left);
  expect(await newNoticesOf(city, ben)).toEqual([
    'Anna bids',
    'Anna offers a loan',
    'Anna offers a trade',
    'You won',
  ]);
});

test("downtime doesn't shorten loans, paid days or the effect of meals", async () => {
  const [anna] = await city.players('@Anna');
  await city.atomic(async (call) => {
    const days = (count: number) => new Date(call.now.getTime() + count * DAY);
    await call.insert('bank_loans', [{ player: anna.id, amount: 1000, lent_at: call.now, due_at: days(7) }]);
    await call.insert('vips', [{ player: anna.id, until: days(30) }]);
    await call.insert('insurances', [{ building: 1, until: days(7) }]);
    await call.all`update lake_parties set ends_at = ${days(1)}`;
    await inform(call, [anna.id], {
      about: 'damage of 1',
      text: 'Repair it',
      screen: 'repair',
      until: days(40),
    });
    await call.all`insert into jobs values ('the last one', ${call.now})`;
    // After the last job, just before the server stops.
    await call.insert('meals', [{ player: anna.id, at: new Date(call.now.getTime() + 1), is_dish: false }]);
  });
  city.wait(21 * 24);
  await city.atomic((call) => standstill.run(call));
  const left = await city.atomic(
    (call) => call.all<{
      days: number;
    }>`select round(extract(epoch from until - ${call.now}) / 86400)::int as days from (
      select due_at as until from bank_loans union all select until from vips union all select until from insurances
      union all select until from notices union all select max(ends_at) from lake_parties
    ) running order by 1`,
  );
  expect(left.map(({ days }) => days)).toEqual([1, 7, 7, 30, 40]);
  expect((await anna.empire_bank_me()).loans).toMatchObject([{ owed: 1050 }]);
  city.wait(6 * 24);
  expect((await anna.empire_food_me()).mult).toBe(1);
  city.wait(2 * 24);
  expect((await anna.empire_food_me()).mult).toBeLessThan(1);
});

test('downtime extends every deadline, unless it is listed as unaffected', async () => {
  const deadlines = await city.atomic(
    (call) => call.all<{ name: string }>`
      select table_name || '.' || column_name as name from information_schema.columns
      where table_schema = 'public' and data_type = 'timestamp with time zone' and table_name <> 'standstills'
        and column_name ~ '(^|_)(until|deliver_by|(ends|due|expires|ready|closes|resolve|comes|full)_at)$'`,
  );
  const code = fs.readFileSync(new URL('./standstills.ts', import.meta.url), 'utf8');
  const decided = [...parseWrites(code), ...UNAFFECTED];
  expect(deadlines.map(({ name }) => name).filter((name) => !decided.includes(name))).toEqual([]);
});
