import { expect, test } from 'vitest';
import { testCity } from '../../testing/city.ts';
import { enrich, give, wrongBalances } from '../../testing/land.ts';
import { friendRewards } from './friend-rewards.ts';

const city = testCity();

test('friends pay once for each step, when they have played for a week on a device of their own', async () => {
  const [anna] = await city.players('@Anna');
  await anna.korl_login({ p_device: "Anna's phone" });
  city.wait(1);
  const friends = await city.players('@Ben', '@Cem', '@Dana', '@Emil', '@Fake');
  const [ben, , , emil, fake] = friends;
  for (const friend of friends) {
    await friend.empire_referral({ p_ref: '@Anna' });
    await enrich(city, friend, 16_000);
  }
  await ben.korl_login({ p_device: "Ben's phone" });
  await emil.korl_login({ p_device: "Anna's phone" });
  await city.atomic((call) => call.all`delete from devices where player = ${fake.id}`);
  const paid = async () => {
    await city.atomic(friendRewards.run);
    return (await anna.empire_ref_me()).earned;
  };
  for (let day = 1; day < 7; day++) {
    city.wait(24);
    for (const friend of friends) await give(city, friend, 1);
    if (day === 5) expect(await paid()).toBe(0);
  }
  // Three friends at level 2, and the bonus for three of them.
  expect(await paid()).toBe(3 * 10_000 + 25_000);
  expect(await paid()).toBe(55_000);

  const before = (await ben.empire_me()).balance;
  await enrich(city, ben, 60_000);
  expect(await paid()).toBe(55_000 + 200_000 + 25_000);
  expect((await ben.empire_me()).balance).toBe(before + 5000);
  // The friend's first work on chain.
  await city.atomic(
    (call) => call.all`insert into creations (creator, kind, name, data, card, picture, made_at, token)
      values (${ben.id}, 'art', 'Ducks', '{}', '{}', '', ${call.now}, 1)`,
  );
  expect(await paid()).toBe(300_000);
  expect(await paid()).toBe(300_000);
  const { friends: list, active } = await anna.empire_ref_me();
  expect(active).toBe(3);
  expect(list).toContainEqual({ handle: '@Ben', lv: 5, days: 7, counts: true, made: true });
  for (const handle of ['@Emil', '@Fake'])
    expect(list).toContainEqual({ handle, lv: 2, days: 7, counts: false, made: false });
  expect(await wrongBalances(city)).toEqual([]);
});
