import { expect, test } from 'vitest';
import { playerOf } from '../../city/coins/debts.ts';
import type { ServerContext } from '../../define.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { makeEligible } from '../../testing/clans.ts';
import { shareHome } from '../../testing/homes.ts';
import { enrich, wrongBalances } from '../../testing/land.ts';
import { startBonus } from '../money/wallet-bonus.ts';
import { friendRewards } from './friend-rewards.ts';

const city = testCity();

/** Creates friends of Anna who have played for a week, reached level 5 and earned this much rent. */
async function friendsWith(earned: number, ...names: `@${string}`[]) {
  const [anna, ...friends] = await city.players('@Anna', ...names);
  for (const friend of friends) {
    await friend.empire_referral({ p_ref: '@Anna' });
    await enrich(city, friend, 70_000);
  }
  await makeEligible(city, ...friends);
  for (const friend of friends) await earn(friend, earned);
  const paid = async () => {
    await friendRewards.runWithContext({ atomic: city.atomic } as unknown as ServerContext);
    return (await anna.empire_ref_me()).earned;
  };
  return { anna, friends, paid };
}

function earn({ id }: Caller, coins: number) {
  return city.atomic((call) => call.all`update players set earned = earned + ${coins} where id = ${id}`);
}

test('friends bring a tenth of their rent, paid out over several days', async () => {
  const { anna, friends, paid } = await friendsWith(50_000, '@Ben');
  const [ben] = friends as [Caller];
  expect(await paid()).toBe(5_000);
  await earn(ben, 50_000);
  expect(await paid()).toBe(5_000);
  city.wait(24);
  expect(await paid()).toBe(10_000);
  await earn(ben, 10_000_000);
  city.wait(24);
  expect(await paid()).toBe(10_000 + 200_000 + 25_000);
  const noticesOf = async (player: Caller) => (await player.empire_inbox()).notices.map(({ text }) => text);
  expect(await noticesOf(anna)).toEqual([
    '🤝 Your friends brought you 225,000 ¢',
    '🎁 @Ben came with your link',
  ]);
  expect(await noticesOf(ben)).toEqual(['🎁 You came by an invitation and reached level 5 · +5,000 ¢']);
  const { friends: list, active } = await anna.empire_ref_me();
  expect([list, active]).toEqual([
    [{ handle: '@Ben', lv: 5, days: 8, counts: true, made: false, brought: 235_000 }],
    1,
  ]);
  expect(await wrongBalances(city)).toEqual([]);
});

test("three friends a week bring rewards, but none who share the player's network", async () => {
  const { anna, friends, paid } = await friendsWith(100_000, '@Ben', '@Cem', '@Dana', '@Emil', '@Twin');
  const twin = friends[4] as Caller;
  await shareHome(city, [anna, twin]);
  // Includes the bonus for three friends.
  expect(await paid()).toBe(3 * 10_000 + 25_000);
  city.wait(7 * 24);
  expect(await paid()).toBe(55_000);
  const emil = friends[3] as Caller;
  await earn(emil, 70_000);
  city.wait(24);
  expect(await paid()).toBe(55_000 + 7_000);
  const counts = (await anna.empire_ref_me()).friends.map((friend) => [friend.handle, friend.counts]);
  expect(counts).toContainEqual(['@Emil', true]);
  expect(counts).toContainEqual(['@Twin', false]);
});

test("friends with the wallet's bonus bring a share of their rent, but never twice", async () => {
  const { anna, friends, paid } = await friendsWith(0, '@Ben');
  const [cem] = await city.players('@Cem');
  const [ben] = friends as [Caller];
  await makeEligible(city, cem);
  await earn(cem, 5_000_000);
  await city.atomic((call) =>
    call.insert(
      'wallets',
      [anna, ben, cem].map(({ id }, at) => ({ player: id, address: `0x${at}`, is_korl: true, dollars: 12 })),
    ),
  );
  const start = ({ id }: Caller, ref: string) =>
    city.atomic(async (call) => startBonus(call, await playerOf(call, id), ref));
  await expect(start(ben, 'nobody')).rejects.toThrow('bad_handle');
  await start(anna, `0x${'a'.repeat(40)}`);
  await start(ben, 'anna');
  await start(cem, '0x0');
  for (const friend of [ben, cem]) await earn(friend, 50_000);
  expect(await paid()).toBe(5_000);
  expect((await anna.wallet_bonus_me()).invites).toEqual({ started: 2, qualified: 0, coins: 0 });

  await city.atomic((call) => call.all`update wallet_bonuses set paid_at = now()`);
  city.wait(24);
  await earn(ben, 100_000);
  expect(await paid()).toBe(5_000 + 15_000 + 5_000);
  await earn(cem, 10_000_000);
  city.wait(24);
  expect(await paid()).toBe(20_000 + 100_000);
  expect((await anna.wallet_bonus_me()).invites.qualified).toBe(2);
  expect(await cem.wallet_bonus_me()).toMatchObject({ inviter: '@Anna' });
  expect((await cem.empire_me()).perks?.ref_by ?? null).toBe(null);
});

test('friends bring nothing in their first week, but shared networks are already detected', async () => {
  const [anna, ben, twin] = await city.players('@Anna', '@Ben', '@Twin');
  await shareHome(city, [anna, twin]);
  for (const friend of [ben, twin]) {
    await friend.empire_referral({ p_ref: '@Anna' });
    await enrich(city, friend, 70_000);
    await earn(friend, 100_000);
  }
  await friendRewards.runWithContext({ atomic: city.atomic } as unknown as ServerContext);
  const { friends, earned } = await anna.empire_ref_me();
  expect([earned, friends.map(({ counts }) => counts)]).toEqual([0, [true, false]]);
});
