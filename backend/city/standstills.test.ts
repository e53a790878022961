import { expect, test } from 'vitest';
import { MINUTE } from '../../records/time.ts';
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
