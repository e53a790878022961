import { expect, test } from 'vitest';
import { DAY } from '../../../records/time.ts';
import { weekBegan } from '../../city/hall/week.ts';
import { standstill } from '../../city/standstills.ts';
import { testCity } from '../../testing/city.ts';
import { makeEligible } from '../../testing/clans.ts';
import { wrongBalances } from '../../testing/land.ts';
import { endWeeks } from '../../week-end.ts';

const city = testCity();

test('the best farmers collect their prizes until the next week has ended, and spare accounts win nothing', async () => {
  const [anna, ben, cem] = await city.players('@Anna', '@Ben', '@Cem');
  await makeEligible(city, anna, ben);
  await endWeeks(city);
  city.wait(7 * 24);
  const orders = [ben, anna, anna, cem, cem, cem].map(({ id: player }, place) => ({ player, place }));
  const order = { need: {}, reward: 1 };
  const aWeekBefore = (now: Date) => new Date(now.getTime() - 7 * 86_400_000 + 60_000);
  await city.atomic((call) =>
    call.insert(
      'truck_orders',
      orders.map((one) => ({ ...order, ...one, comes_at: call.now, filled_at: aWeekBefore(call.now) })),
    ),
  );
  await endWeeks(city);
  const { board } = await anna.empire_map_awards_me();
  expect(board).toEqual([
    { map: 'village', place: 1, handle: '@Anna', n: 2, prize: 40_000, mine: true, claimed: false },
    { map: 'village', place: 2, handle: '@Ben', n: 1, prize: 25_000, mine: false, claimed: false },
  ]);
  const claim = { p_map: 'village' } as const;
  expect(await anna.empire_map_award_claim(claim)).toEqual({ amount: 40_000 });
  await expect(anna.empire_map_award_claim(claim)).rejects.toThrow('claimed');
  await expect(cem.empire_map_award_claim(claim)).rejects.toThrow('no_map_award');
  const noticesOf = async (player: typeof anna) =>
    (await player.empire_inbox()).notices.map(({ text }) => text);
  expect(await noticesOf(anna)).toContainEqual(expect.stringContaining('won 40,000 coins'));
  city.wait(7 * 24);
  await endWeeks(city);
  expect(await noticesOf(ben)).not.toContainEqual(expect.stringContaining('won 25,000 coins'));
  await expect(ben.empire_map_award_claim(claim)).rejects.toThrow('no_map_award');
  expect(await wrongBalances(city)).toEqual([]);
});

test('extra trucks for $KORL win no prize', async () => {
  const [anna, ben] = await city.players('@Anna', '@Ben');
  await makeEligible(city, anna, ben);
  await endWeeks(city);
  city.wait(7 * 24);
  await city.atomic((call) => {
    /** Trucks that were filled at noon, this many days before the end of the week. */
    const filled = (player: string, count: number, daysBefore: number) => {
      const filled_at = new Date(weekBegan(call.now).getTime() - (daysBefore - 0.5) * DAY);
      const truck = { player, need: {}, reward: 1, comes_at: call.now, filled_at };
      return Array.from({ length: count }, (_, place) => ({ ...truck, place }));
    };
    return call.insert('truck_orders', [
      ...filled(anna.id, 14, 2),
      ...filled(ben.id, 12, 2),
      ...filled(ben.id, 1, 1),
    ]);
  });
  await endWeeks(city);
  const { board } = await anna.empire_map_awards_me();
  expect(board.map(({ handle, n }) => [handle, n])).toEqual([
    ['@Ben', 13],
    ['@Anna', 12],
  ]);
  // "Collect all" pays the prize, too.
  const waiting = { screen: 'map awards', count: 1, coins: 40_000 };
  expect((await ben.empire_me()).finished).toContainEqual(waiting);
  expect((await ben.empire_finished_claim()).coins).toBeGreaterThanOrEqual(40_000);
  await expect(ben.empire_map_award_claim({ p_map: 'village' })).rejects.toThrow('claimed');
});

test('downtime extends the time to collect a prize', async () => {
  const [anna] = await city.players('@Anna');
  await makeEligible(city, anna);
  await endWeeks(city);
  const { number = 0 } =
    (await city.atomic((call) => call.one<{ number: number }>`select number from weeks`)) ?? {};
  const won = { map: 'village', week: number, place: 1, player: anna.id, n: 1, prize: 40_000 };
  await city.atomic(async (call) => {
    await call.insert('map_awards', [won]);
    await call.all`insert into jobs values ('the last one', ${call.now})`;
  });
  city.wait(8 * 24);
  await city.atomic((call) => standstill.run(call));
  await endWeeks(city);
  city.wait(6 * 24);
  expect((await anna.empire_map_awards_me()).board).toMatchObject([{ mine: true, claimed: false }]);
  expect(await anna.empire_map_award_claim({ p_map: 'village' })).toEqual({ amount: 40_000 });
});
