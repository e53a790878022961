import { expect, test } from 'vitest';
import { type Caller, testCity } from '../../testing/city.ts';
import { clearLand, enrich, wrongBalances } from '../../testing/land.ts';
import { endWeeks } from '../../week-end.ts';
import { clerk } from './ordinances.ts';

const city = testCity();
const shop = { px: 43, py: 51 };
const land = { px: 43, py: 45 };

function hall() {
  return city.atomic((call) => call.one`select mayor, ordinance from page.empire_zezo_info`);
}

async function play(players: Caller[], days: number) {
  for (let day = 0; day < days; day++) {
    city.wait(24);
    for (const player of players) await player.empire_ping({ p_world: 0 });
  }
}

test('each Monday brings a new Mayor, and a trophy for the most liked city', async () => {
  await clearLand(city);
  const players = await city.players('@Anna', '@Ben', '@Cem');
  const [anna, ben, cem] = players;
  await city.atomic((call) =>
    call.insert('plots', [
      { x: 43, y: 51, owner: cem.id, land: 9000, paid: 2000, item: 'lemonade' },
      { x: 44, y: 51, owner: cem.id, land: 9000, paid: 2000 },
    ]),
  );
  const prices = async () => ({
    rent: await cem.empire_rate(shop),
    land: await Promise.all([anna.empire_land_price(land), cem.empire_land_price(land)]),
  });
  await endWeeks(city);
  await expect(anna.empire_set_ordinance({ p_code: 'green' })).rejects.toThrow('not_mayor');
  await enrich(city, anna, 20_000);
  await play(players, 7);
  await endWeeks(city);
  expect(await hall()).toEqual({ mayor: '@Anna', ordinance: null });
  await expect(ben.empire_set_ordinance({ p_code: 'green' })).rejects.toThrow('not_mayor');

  const usual = await prices();
  await anna.empire_set_ordinance({ p_code: 'tourism' });
  expect((await prices()).land).toEqual(usual.land);
  // The stand has no other bonuses.
  expect((await prices()).rent).toBe(Math.round(usual.rent * 1.1));
  await expect(anna.empire_set_ordinance({ p_code: 'green' })).rejects.toThrow('ordinance_wait');

  await anna.empire_like({ p_handle: '@cem' });
  await ben.empire_like({ p_handle: '@Cem' });
  await cem.empire_like({ p_handle: '@Ben' });
  expect((await anna.empire_me()).perks?.liked).toEqual(['@Cem']);
  await enrich(city, ben, 60_000);
  // The server is down on the next Monday.
  await play(players, 9);
  await endWeeks(city);
  await city.atomic(clerk.run);
  expect(await hall()).toEqual({ mayor: '@Ben', ordinance: 'tourism' });
  const before = await prices();
  await ben.empire_set_ordinance({ p_code: 'cheap_land' });
  const after = await prices();
  expect(after.rent).toBe(Math.round(before.rent / 1.1));
  expect(after.land).toEqual(before.land.map((price) => 50 * Math.round((price * 0.8) / 50)));

  const { awards } = await cem.empire_me();
  expect(awards).toMatchObject([{ item: 'trophy_zezo', place: 1 }]);
  const notices = await city.atomic((call) => call.all`select text from notices where player = ${cem.id}`);
  expect(notices).toEqual([{ text: expect.stringContaining('Here are 5,000 coins and a trophy') }]);
  await cem.empire_place_award({ p_x: 44, p_y: 51, p_id: awards[0]?.id ?? 0 });
  const onTheMap = await city.atomic(
    (call) => call.one`select handle, item from page.empire_map where x = 44 and y = 51`,
  );
  expect(onTheMap).toEqual({ handle: '@Cem', item: 'trophy_zezo' });
  expect(await wrongBalances(city)).toEqual([]);
});

test('the clerk signs if the Mayor waits for a day', async () => {
  const [anna] = await city.players('@Anna');
  await enrich(city, anna, 1000);
  await endWeeks(city);
  city.wait(7 * 24);
  await endWeeks(city);
  await city.atomic(clerk.run);
  expect(await hall()).toEqual({ mayor: '@Anna', ordinance: null });
  city.wait(24);
  await city.atomic(clerk.run);
  await city.atomic(clerk.run);
  expect(await hall()).toEqual({ mayor: '@Anna', ordinance: 'tourism' });
  expect(await city.atomic((call) => call.all`select mayor from ordinances`)).toEqual([{ mayor: null }]);
  city.wait(6 * 24);
  await anna.empire_set_ordinance({ p_code: 'safety' });
  expect(await hall()).toEqual({ mayor: '@Anna', ordinance: 'safety' });
  // In a new week, the same Mayor can sign again at once.
  await endWeeks(city);
  await anna.empire_set_ordinance({ p_code: 'green' });
});

test('a player likes twenty cities a week, each of them once', async () => {
  const [anna] = await city.players('@Anna');
  const neighbours = await city.atomic(
    (call) => call.all<{ handle: string }>`select handle from players
      where is_neighbour and handle like '@%' order by handle limit 21`,
  );
  const [last, ...others] = neighbours.map(({ handle }) => handle);
  const like = (p_handle = '') => anna.empire_like({ p_handle });
  await expect(like('@anna')).rejects.toThrow('self_like');
  await expect(like('@nobody')).rejects.toThrow('bad_handle');
  for (const each of others) await like(each);
  await expect(like(others[0])).rejects.toThrow('liked');
  await expect(like(last)).rejects.toThrow('like_limit');
  city.wait(7 * 24);
  await like(last);
  // AI players win nothing.
  await endWeeks(city);
  expect(await city.atomic((call) => call.all`select * from page.empire_likes_week`)).toEqual([]);
});
