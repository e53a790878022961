import { beforeEach, expect, test } from 'vitest';
import { endClash } from '../../city/clans/clash/result.ts';
import { recordAction } from '../../city/earning/doings.ts';
import { addVipDays } from '../../city/vips.ts';
import type { Action } from '../../content/events.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { wrongBalances } from '../../testing/land.ts';

const city = testCity();
let anna: Caller;

/** Waits until noon, UTC, on a day of the next month. Day 0 is the last one of this month. */
async function waitForDay(day: number) {
  const now = await city.atomic(async (call) => call.now);
  const target = Date.UTC(now.getUTCFullYear(), now.getUTCMonth() + 1, day, 12);
  city.wait((target - now.getTime()) / 3_600_000);
}

function act(...events: Action[]) {
  return city.atomic(async (call) => {
    for (const event of events) await recordAction(call, { id: anna.id } as never, event);
  });
}

/** A day with actions of five kinds, which bring 70 points. */
function play() {
  return act('collectRent', 'collectRent', 'ringBell', 'build', 'upgrade', 'tradeStock', 'sendGift');
}

beforeEach(async () => {
  await waitForDay(1);
  anna = (await city.players('@Anna'))[0];
});

test('a day counts up to six kinds of actions, once each', async () => {
  expect(await anna.empire_season_me()).toMatchObject({ signed_in: true, level: 0, xp: 0, open: 0 });
  await anna.empire_ping({ p_world: 0 });
  await anna.empire_ping({ p_world: 0 });
  expect(await anna.empire_season_me()).toMatchObject({ xp: 20, today: 20 });
  await play();
  expect(await anna.empire_season_me()).toMatchObject({ xp: 70, today: 70, level: 1, into: 10, open: 1 });
  await act('claimWalletStreak', 'tradeProperty', 'finishMission', 'work', 'follow');
  expect(await anna.empire_season_me()).toMatchObject({ today: 80 });
  city.wait(24);
  expect(await anna.empire_season_me()).toMatchObject({ xp: 80, today: 0 });
  expect(await city.guest.empire_season_me()).toMatchObject({ signed_in: false, level: 0, open: 0 });
});

test('attacks in a clash count to the end of the season, also once other clashes have ended', async () => {
  await city.atomic((call) =>
    call.insert('clan_attacks', [
      {
        at: call.now,
        player: anna.id,
        clan: 1,
        fight: 'clash',
        place: 1,
        pts: 100,
        team_pct: 0,
      },
    ]),
  );
  expect(await anna.empire_season_me()).toMatchObject({ xp: 5, today: 5 });
  city.wait(20 * 24);
  await city.atomic((call) => endClash(call, { id: 2, began_at: call.now, ends_at: call.now }));
  expect(await anna.empire_season_me()).toMatchObject({ xp: 5, today: 0 });
});

test('lists the possible actions', async () => {
  const { rules } = await anna.empire_season_me();
  expect(rules.kinds).toEqual(
    expect.arrayContaining(['rent', 'missions', 'bell', 'building', 'gift', 'creator']),
  );
});

test('a pass claims all reached rewards once, until a month after its season', async () => {
  for (let day = 1; day <= 12; day++) {
    await play();
    city.wait(24);
  }
  // 840 points are 14 levels.
  const before = await anna.empire_season_me();
  expect(before).toMatchObject({ level: 14, open: 14, vip: false });
  const sum = (part: 'coins' | 'vip', levels: number) =>
    before.levels.slice(0, levels).reduce((all, level) => all + level[part], 0);
  const tabs = await Promise.allSettled([anna.empire_season_claim(), anna.empire_season_claim()]);
  expect(tabs).toMatchObject([
    { value: { coins: sum('coins', 14), rewards: 14 } },
    { reason: { code: 'season_none' } },
  ]);

  await city.atomic((call) => addVipDays(call, { id: anna.id } as never, 30));
  expect(await anna.empire_season_me()).toMatchObject({ open: 14, vip: true, vipc: [] });
  expect(await anna.empire_season_claim()).toEqual({ coins: sum('vip', 14), rewards: 14 });

  await play();
  await waitForDay(0);
  expect(await anna.empire_season_me()).toMatchObject({ level: 15, xp: 910, open: 2, open_before: 0 });
  city.wait(13);
  const next = await anna.empire_season_me();
  expect(next).toMatchObject({ level: 0, xp: 0, free: [], vipc: [], open: 2, open_before: 2 });
  expect(next.starts_at > before.starts_at).toBe(true);
  // Collecting everything at once includes them.
  const { finished } = await anna.empire_me();
  expect(finished).toContainEqual(expect.objectContaining({ screen: 'season', count: 2 }));
  await anna.empire_finished_claim();
  expect(await anna.empire_season_me()).toMatchObject({ open: 0 });
  await play();
  await waitForDay(2);
  await waitForDay(2);
  // After two months, they have expired.
  await expect(anna.empire_season_claim()).rejects.toThrow('season_none');
  expect(await wrongBalances(city)).toEqual([]);
});
