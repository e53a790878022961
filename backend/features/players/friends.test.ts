import { expect, test } from 'vitest';
import { testCity } from '../../testing/city.ts';
import { clearLand, wrongBalances } from '../../testing/land.ts';

const city = testCity();

test('an invited friend is welcomed once, with a plot nearby', async () => {
  await clearLand(city);
  const [anna, ben, cem] = await city.players('@Anna', '@Ben', '@Cem');
  await anna.empire_buy_land({ p_x: 43, p_y: 46 });
  expect(await ben.empire_inviter({ p_ref: '@ANNA' })).toBe('@Anna');
  const { plot } = await ben.empire_referral({ p_ref: '@ANNA' });
  expect(Math.max(Math.abs((plot?.x ?? 0) - 43), Math.abs((plot?.y ?? 0) - 46))).toBe(1);
  expect(await ben.empire_me()).toMatchObject({
    balance: 15_000,
    tiles: 1,
    perks: { ref_by: '@Anna', invited: 0, friends: ['@Anna'] },
  });
  await cem.empire_follow({ p_handle: '@Anna', p_on: true });
  expect((await anna.empire_me()).perks).toMatchObject({ invited: 1, friends: ['@Ben'] });
  await anna.empire_follow_answer({ p_handle: '@Cem', p_accept: true });
  expect((await anna.empire_me()).perks?.friends).toEqual(['@Ben', '@Cem']);
  expect(await ben.empire_sell_land({ p_x: plot?.x ?? 0, p_y: plot?.y ?? 0 })).toEqual({ back: 0 });

  await expect(ben.empire_referral({ p_ref: '@Cem' })).rejects.toThrow('ref_done');
  await expect(cem.empire_referral({ p_ref: '@cem' })).rejects.toThrow('self_ref');
  // Players can't be invited by their own friends.
  await cem.empire_referral({ p_ref: '@Ben' });
  await expect(anna.empire_referral({ p_ref: '@Cem' })).rejects.toThrow('self_ref');
  await expect(cem.empire_referral({ p_ref: '@nobody' })).rejects.toThrow('bad_handle');
  expect(await cem.empire_inviter({ p_ref: '@nobody' })).toBe(null);
  city.wait(73);
  await expect(cem.empire_referral({ p_ref: '@Anna' })).rejects.toThrow('ref_too_late');
  expect(await wrongBalances(city)).toEqual([]);
});

test('each friend gets the closest free plot, also where those next door are taken or there is no land yet', async () => {
  await clearLand(city);
  const [anna, ben, cem, dana, eva] = await city.players('@Anna', '@Ben', '@Cem', '@Dana', '@Eva');
  await anna.empire_buy_land({ p_x: 43, p_y: 46 });
  const away: number[] = [];
  for (const friend of [ben, cem, dana]) {
    const { plot } = await friend.empire_referral({ p_ref: '@Anna' });
    away.push(Math.abs((plot?.x ?? 0) - 43));
  }
  expect(away).toEqual([1, 1, 2]);
  await city.players('@Finn');
  expect((await eva.empire_referral({ p_ref: '@Finn' })).plot).not.toBe(null);
});
