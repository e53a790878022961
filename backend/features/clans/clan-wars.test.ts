import { expect, test } from 'vitest';
import { reward } from '../../city/economy/rewards.ts';
import { clanFighters } from '../../city/neighbours/clans/war-fighters.ts';
import { aiClans } from '../../content/clans/ai-clans.ts';
import { testCity } from '../../testing/city.ts';
import { fillClan, found, rolesIn, traders } from '../../testing/clans.ts';
import { wrongBalances } from '../../testing/land.ts';
import { waitForMonday } from '../../testing/week.ts';
import { endWeeks } from '../../week-end.ts';

const city = testCity();

async function paid() {
  const coins = await city.atomic(
    (call) => call.all<{ handle: string; coins: number }>`select handle, sum(delta)::int as coins
      from ledger join players on players.id = player where kind = 'clan fight' group by handle order by handle`,
  );
  return Object.fromEntries(coins.map(({ handle, coins }) => [handle, coins]));
}

/** Lets AI players fight for some hours, in shorter steps during the first. */
async function letFight(hours: number) {
  for (let elapsed = 0; elapsed < hours; elapsed += elapsed < 1 ? 0.1 : 1) {
    await city.atomic(clanFighters.run);
    city.wait(elapsed < 1 ? 0.1 : 1);
  }
}

test('two clans of players and those of AI traders fight for a week, and each attacker is paid once', async () => {
  await waitForMonday(city, 1);
  await endWeeks(city);
  const [anna, ben, cleo, dora] = await traders(city, '@anna', '@ben', '@cleo', '@dora');
  const oak = await found(anna, 'OAK');
  const elm = await found(cleo, 'ELM');
  for (const player of [ben, dora]) await player.clan_join({ p_clan: oak });
  for (const clan of [oak, elm]) await fillClan(city, clan);
  await expect(anna.wars_attack({ p_district: 6 })).rejects.toThrow('district_locked');
  for (let day = 0; day < 7; day++) {
    for (const player of [anna, ben, anna, ben, anna]) {
      const isOpen = (await player.wars_state()).me?.allowed.includes(6);
      await player.wars_attack({ p_district: isOpen ? 6 : 2 });
    }
    await cleo.wars_attack({ p_district: 16 });
    await letFight(22);
    if (day === 5) await dora.wars_attack({ p_district: 1 });
    if (day < 6) city.wait(2);
  }
  const { map, board, me } = await anna.wars_state();
  expect(me?.left).toBe(0);
  const aiTags = new Set(aiClans.map(({ tag }) => tag));
  expect(board.filter(({ tag }) => aiTags.has(tag)).length).toBe(aiTags.size);
  expect(map[5]?.clans[0]?.tag).toBe('OAK');
  // Everyone who has attacked is paid, even after leaving the clan, but only for one clan.
  await anna.clan_manage({ p_target: '@ben', p_action: 'kick' });
  await dora.clan_leave();
  await dora.clan_join({ p_clan: elm });
  await dora.wars_attack({ p_district: 16 });
  // The server is down from Sunday night until Monday. Then two servers close the week at the same moment.
  city.wait(40);
  await endWeeks({
    async atomic(work) {
      const answer = await city.atomic(work);
      if (Array.isArray(answer) && answer.length) await endWeeks(city);
      return answer;
    },
  });
  const after = await anna.wars_state();
  expect(after.map.map(({ held }) => held?.tag)).toEqual(map.map(({ clans }) => clans[0]?.tag));
  expect(after.board).toEqual([]);
  expect(after.me).toMatchObject({ left: 3, allowed: expect.arrayContaining([6]) });
  const part = (tag: string) =>
    map.reduce((sum, { clans, center }) => sum + (clans[0]?.tag === tag ? (center ? 2 : 1) : 0), 0) +
    (board[0]?.tag === tag ? 2 : 0);
  const [forOak, forElm] = [part('OAK'), part('ELM')].map((parts) => reward('clanFights', 1, parts));
  expect(forElm).toBeGreaterThan(0);
  expect(await paid()).toEqual({ '@anna': forOak, '@ben': forOak, '@cleo': forElm, '@dora': forOak });
  expect(await wrongBalances(city)).toEqual([]);
}, 120_000);

test('attacks are limited per player, not per clan, and count more with clanmates', async () => {
  await waitForMonday(city, 30);
  const [anna, ben, cleo, dot] = await traders(city, '@anna', '@ben', '@cleo', '@dot');
  await expect(anna.wars_attack({ p_district: 1 })).rejects.toThrow('no_clan');
  const oak = await found(anna, 'OAK');
  await ben.clan_join({ p_clan: oak });
  await found(dot, 'FIR', { p_open: false });
  await expect(dot.wars_attack({ p_district: 1 })).rejects.toThrow('clan_too_small');
  await expect(anna.wars_attack({ p_district: 17 })).rejects.toThrow('bad_district');
  const alone = await anna.wars_attack({ p_district: 1 });
  expect(alone).toMatchObject({ team: 0, hold: 0 });
  expect(await anna.wars_attack({ p_district: 1 })).toEqual(alone);
  expect(await ben.wars_attack({ p_district: 1 })).toEqual({
    pts: alone.pts + Math.round(alone.pts / 10),
    team: Math.round(alone.pts / 10),
    hold: 0,
  });
  city.wait(1);
  expect(await ben.wars_attack({ p_district: 1 })).toEqual(alone);
  const elm = await found(cleo, 'ELM');
  await fillClan(city, elm);
  await anna.clan_leave();
  await anna.clan_join({ p_clan: elm });
  expect((await anna.wars_state()).me?.left).toBe(1);
  await anna.wars_attack({ p_district: 1 });
  await expect(anna.wars_attack({ p_district: 1 })).rejects.toThrow('no_attacks_left');
  city.wait(24);
  await anna.wars_attack({ p_district: 1 });
});

test("replacing AI players without attacks left doesn't give a clan more attacks", async () => {
  await waitForMonday(city, 30);
  const [anna] = await traders(city, '@anna');
  const clan = await city.atomic((call) => call.one<{ id: number }>`select id from clans where tag = 'GLOW'`);
  const p_clan = clan?.id ?? 0;
  await anna.clan_join({ p_clan });
  for (let hour = 0; hour < 3; hour++) {
    await anna.wars_attack({ p_district: 1 });
    for (let minutes = 4; minutes < 60; minutes += 4) {
      city.wait(4 / 60);
      await city.atomic((call) => clanFighters.run(call));
    }
    for (const p_target of Object.keys(await rolesIn(city, p_clan)))
      if (p_target !== '@anna') await anna.clan_manage({ p_target, p_action: 'kick' });
    await anna.clan_leave();
    await anna.clan_join({ p_clan });
  }
  const total = await city.atomic(
    (call) => call.one<{ attacks: number }>`select count(*)::int as attacks from clan_attacks
      join players on players.id = player where clan_attacks.clan = ${p_clan} and is_neighbour`,
  );
  expect(total?.attacks).toBeLessThan(14);
});
