import { expect, test } from 'vitest';
import { testCity } from '../../../testing/city.ts';
import { giveXp } from './experience.ts';

const city = testCity();

function levelOf(handle: string) {
  return city.atomic(
    (call) => call.one`select xp, level, verified from page.pass_board where handle = ${handle}`,
  );
}

test('a check-in a day, for players and for guests on their own device', async () => {
  const [anna] = await city.players('@Anna');
  expect(await anna.pass_checkin({ p_handle: '@anna' })).toEqual({ first: true });
  expect(await anna.pass_checkin({ p_handle: '@anna' })).toEqual({ first: false });
  await expect(anna.pass_checkin({ p_handle: '@Gast' })).rejects.toThrow('not_your_handle');
  const guest = { p_handle: '@Gast', p_device: 'phone' };
  await city.guest.pass_checkin(guest);
  await expect(city.guest.pass_checkin({ ...guest, p_device: 'laptop' })).rejects.toThrow('handle_taken');
  await expect(city.guest.pass_checkin({ ...guest, p_handle: '@Anna' })).rejects.toThrow('handle_verified');
  expect(await levelOf('@Gast')).toEqual({ xp: 15, level: 1, verified: false });
  city.wait(24);
  await anna.pass_checkin({ p_handle: '@anna' });
  expect(await levelOf('@Anna')).toEqual({ xp: 30, level: 1, verified: true });
});

test('levels begin at their points', async () => {
  const [anna] = await city.players('@Anna');
  let before = 0;
  for (const [xp, level] of [
    [99, 1],
    [100, 2],
    [219, 2],
    [220, 3],
    [1619, 9],
    [1620, 10],
    [11_019, 29],
    [11_020, 30],
    [99_999, 30],
  ] as const) {
    await city.atomic((call) =>
      giveXp(call, anna, { source: 'test', occasion: String(xp), xp: xp - before }),
    );
    before = xp;
    expect(await levelOf('@Anna')).toMatchObject({ xp, level });
  }
});
