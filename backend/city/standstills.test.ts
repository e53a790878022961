import { expect, test } from 'vitest';
import { DAY, MINUTE } from '../../records/time.ts';
import { testCity } from '../testing/city.ts';
import { heard } from '../testing/notices.ts';
import { inform } from './players/notices.ts';
import { standstill } from './standstills.ts';

const city = testCity();

test.each([10, 24 * 60])('what ends in a standstill of %i minutes goes on', async (minutes) => {
  const [anna, ben] = await city.players('@Anna', '@Ben');
  const thing = { kind: 'pet', item: {} };
  await city.atomic(async (call) => {
    const soon = new Date(call.now.getTime() + (minutes / 2) * MINUTE);
    await call.all`update hot_rounds set ends_at = ${soon}`;
    await call.fill('auctions', [{ ...thing, thing: 1, seller: anna.id, start: 5, ends_at: soon }]);
    await call.fill('clashes', [{ began_at: call.now, ends_at: soon }]);
    const won = { owner: anna.id, bidder: ben.id, price: 5, currency: 'korl', made_at: call.now };
    await call.fill('offers', [{ ...thing, ...won, thing: 2, status: 'accepted', until: soon }]);
    const promised = { thing: 'pet 2', buyer: ben.id, player: anna.id, gain: 5, until: soon };
    await call.fill('promised_favours', [promised]);
    await call.all`insert into jobs values ('the last one', ${call.now})`;
    await inform(call, [ben.id], { about: 'auction 1', text: 'You won', screen: 'auction', until: soon });
    await inform(call, [ben.id], { about: 'meetup 1', text: 'It has begun', screen: 'events', until: soon });
  });
  city.wait(minutes / 60);
  const start = () => city.atomic((call) => standstill.run(call));
  const minutesLeft = () =>
    city.atomic(
      (call) =>
        call.all<{ left: number }>`
        select round(extract(epoch from ends_at - ${call.now}) / 60)::int as left from (
          select ends_at from auctions union all select until from offers union all select until from promised_favours
          union all select ends_at from clashes union all select ends_at from hot_rounds
        ) running order by 1`,
    );
  await start();
  const [auction, payment, promise, clash, round] = await minutesLeft();
  expect([auction, payment, promise, clash]).toEqual(Array(4).fill({ left: minutes / 2 }));
  // Its key is fought for by day.
  expect(round?.left).toBeGreaterThanOrEqual(minutes / 2);
  await start();
  expect(await minutesLeft(), 'a second server starts').toEqual([auction, payment, promise, clash, round]);
  expect(await heard(city, ben)).toEqual(['You won']);
});

test('whoever owes something, has paid for some days or has eaten has as many days left as before', async () => {
  const [anna] = await city.players('@Anna');
  await city.atomic(async (call) => {
    const days = (count: number) => new Date(call.now.getTime() + count * DAY);
    await call.fill('bank_loans', [{ player: anna.id, amount: 1000, lent_at: call.now, due_at: days(7) }]);
    await call.fill('vips', [{ player: anna.id, until: days(30) }]);
    await call.fill('insurances', [{ building: 1, until: days(7) }]);
    await inform(call, [anna.id], {
      about: 'damage of 1',
      text: 'Repair it',
      screen: 'repair',
      until: days(40),
    });
    await call.all`insert into jobs values ('the last one', ${call.now})`;
    // Just before the server stops.
    await call.fill('meals', [{ player: anna.id, at: new Date(call.now.getTime() + 1), is_dish: false }]);
  });
  city.wait(21 * 24);
  await city.atomic((call) => standstill.run(call));
  const left = await city.atomic(
    (call) => call.all<{
      days: number;
    }>`select round(extract(epoch from until - ${call.now}) / 86400)::int as days from (
      select due_at as until from bank_loans union all select until from vips union all select until from insurances
      union all select until from notices
    ) running order by 1`,
  );
  expect(left.map(({ days }) => days)).toEqual([7, 7, 30, 40]);
  expect((await anna.empire_bank_me()).loans).toMatchObject([{ owed: 1050 }]);
  city.wait(6 * 24);
  expect((await anna.empire_food_me()).mult).toBe(1);
  city.wait(2 * 24);
  expect((await anna.empire_food_me()).mult).toBeLessThan(1);
});
