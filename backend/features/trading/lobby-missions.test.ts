import { expect, test } from 'vitest';
import type { LobbyMission } from '../../../records/trading/lobby-missions.ts';
import { recordAction } from '../../city/earning/doings.ts';
import { dailyPool, weeklyPool } from '../../content/goals/lobby-missions.ts';
import type { Player } from '../../define.ts';
import { testCity } from '../../testing/city.ts';

const city = testCity();

function finish(me: { id: string }, missions: LobbyMission[]) {
  return city.atomic(async (call) => {
    for (const { code, goal } of missions) {
      const event = [...dailyPool, ...weeklyPool].find((mission) => mission.code === code)?.event;
      await recordAction(call, me as Player, event as 'checkIn', goal);
    }
  });
}

test('each mission pays once, with a bonus for the last one', async () => {
  const [anna] = await city.players('@Anna');
  const missions = await anna.daily_missions({ p_handle: '@anna' });
  const [first, second, third] = missions.map(({ code }) => code) as [string, string, string];
  expect([missions.length, first]).toEqual([3, 'd_checkin']);
  await expect(anna.mission_claim({ p_code: first })).rejects.toThrow('not_done');
  await expect(anna.mission_claim({ p_code: 'w_checkins' })).rejects.toThrow('bad_mission');
  await finish(anna, missions);
  expect(await anna.mission_claim({ p_code: first })).toBe(40);
  await expect(anna.mission_claim({ p_code: first })).rejects.toThrow('claimed');
  expect(await anna.mission_claim({ p_code: third })).toBe(40);
  expect(await anna.mission_claim({ p_code: second })).toBe(100);
  expect((await anna.daily_missions({})).every(({ claimed }) => claimed)).toBe(true);
  const { xp } = (await city.atomic((call) => call.one`select xp from players where id = ${anna.id}`)) as {
    xp: number;
  };
  expect(xp).toBe(180);

  city.wait(24);
  const next = await anna.daily_missions({});
  expect(next.some(({ claimed, done }) => claimed || done)).toBe(false);
  expect(next.slice(1).some(({ code }) => code === second || code === third)).toBe(false);
});

test('the four weekly missions pay more, and last until Monday', async () => {
  const [anna] = await city.players('@Anna');
  const challenges = await anna.weekly_challenges({});
  await finish(anna, challenges);
  const paid = [];
  for (const { code } of challenges) paid.push(await anna.challenge_claim({ p_code: code }));
  expect(paid).toEqual([100, 100, 100, 250]);
  city.wait(7 * 24);
  expect((await anna.weekly_challenges({})).some(({ claimed }) => claimed)).toBe(false);
});

test('players with an email account only get missions that they can do', async () => {
  const anna = await city.newcomer('email');
  await anna.email_claim({ p_handle: '@Anna', p_device: 'phone' });
  const codes = new Set<string>();
  for (let days = 0; days < 21; days++) {
    const missions = [...(await anna.daily_missions({})), ...(await anna.weekly_challenges({}))];
    expect(missions).toHaveLength(7);
    for (const { code } of missions) codes.add(code);
    city.wait(24);
  }
  const all = [...dailyPool, ...weeklyPool].map(({ code }) => code);
  expect(all.filter((code) => !codes.has(code))).toEqual(['d_chat', 'w_fights']);
});

test("guests can only claim on their own device, and can't see players' missions", async () => {
  const [anna] = await city.players('@Anna');
  await finish(anna, await anna.daily_missions({}));
  const [mission] = await city.guest.daily_missions({ p_handle: '@Anna' });
  expect(mission?.done).toBe(false);

  const phone = { p_handle: '@Gast', p_device: 'phone' };
  expect((await city.guest.daily_missions({ p_handle: '@Gast' })).length).toBe(3);
  await city.guest.pass_checkin(phone);
  expect((await city.guest.daily_missions({ p_handle: '@gast' }))[0]?.done).toBe(true);
  const claim = { ...phone, p_code: 'd_checkin' };
  await expect(city.guest.mission_claim({ ...claim, p_device: 'laptop' })).rejects.toThrow('handle_taken');
  expect(await city.guest.mission_claim(claim)).toBe(40);
});
