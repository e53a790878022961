import { expect, test } from 'vitest';
import { aiClans } from '../../../content/clans/ai-clans.ts';
import type { ServerContext } from '../../../define.ts';
import { testCity } from '../../../testing/city.ts';
import { found, logo, rolesIn, rowOf, traders } from '../../../testing/clans.ts';
import { wrongBalances } from '../../../testing/land.ts';
import { waitForMonday } from '../../../testing/week.ts';
import { beginClash } from '../../clans/clash/clashes.ts';
import { aiTrading } from '../ai-trading.ts';
import { warmPlaces } from './clan-life.ts';

const city = testCity();

/** Runs the job every half hour. */
async function live(hours: number) {
  for (let half = 0; half < 2 * hours; half++) {
    city.wait(0.5);
    await city.atomic(warmPlaces.run);
  }
}

test('a new clan can fight at once, and seven players can replace its AI players', async () => {
  const [anna, ...others] = await traders(city, '@a0', '@a1', '@a2', '@a3', '@a4', '@a5', '@a6', '@a7');
  const clan = await found(anna, 'OAK');
  expect((await rowOf(city, clan)).members).toBe(8);
  for (const player of others) await player.clan_join({ p_clan: clan });
  await live(5);
  expect(await rolesIn(city, clan)).toEqual({
    '@a0': 'leader',
    ...Object.fromEntries(others.map(({ handle }) => [handle, 'member'])),
  });
  const wall = await city.atomic(
    (call) => call.all<{ body: string }>`select body from page.clan_wall where clan_id = ${clan}`,
  );
  expect(wall[0]?.body).toContain('@a7 is at the door');
});

test('clans that fight are filled with AI players, even after many clans were founded', async () => {
  await waitForMonday(city, 30);
  const [anna, ...founders] = await traders(city, ...Array.from({ length: 13 }, (_, index) => `@a${index}`));
  const clans = await city.atomic(
    (call) => call.all<{ id: number }>`select id from clans where not is_bot order by id`,
  );
  for (const { id } of clans) {
    await anna?.clan_join({ p_clan: id });
    await anna?.clan_leave();
  }
  const own: number[] = [];
  for (const [index, player] of founders.entries()) own.push(await found(player, `OAK${index}`));
  for (const [index, player] of founders.entries()) {
    expect((await player.clash_state()).clan).toMatchObject({ eligible: true });
    await player.wars_attack({ p_district: 1 });
    expect((await rowOf(city, own[index] ?? 0)).members).toBe(8);
  }
  expect((await rowOf(city, own[0] ?? 0)).members).toBeLessThan(8);
  // In clans of AI players, most have stayed.
  for (const { id } of clans) expect((await rowOf(city, id)).members).toBeGreaterThan(1);
});

test('AI players in closed clans or clashes are the last to move', async () => {
  await waitForMonday(city, 30);
  const others = Array.from({ length: 12 }, (_, at) => `@a${at}`);
  const [anna, ben, ...founders] = await traders(city, '@anna', '@ben', ...others);
  const closed = await found(anna, 'OAK');
  await anna.clan_update({ p_name: 'Oak', p_motto: '', p_logo: logo, p_open: false });
  const fighting = await found(ben, 'ELM');
  const [ai] = await city.atomic(
    (call) => call.all<{ id: number }>`select id from clans where is_bot order by id`,
  );
  await city.atomic((call) => beginClash(call, { clan: fighting, other: ai?.id ?? 0 }));
  for (const [index, player] of founders.entries()) await found(player, `FIR${index}`);
  for (const player of founders) await player.wars_attack({ p_district: 1 });
  expect([(await rowOf(city, closed)).members, (await rowOf(city, fighting)).members]).toEqual([8, 8]);
});

test("clans in a clash don't take each other's AI players", async () => {
  const others = Array.from({ length: 23 }, (_, at) => `@a${at}`);
  const [anna, ben, ...founders] = await traders(city, '@anna', '@ben', ...others);
  const elm = await found(anna, 'ELM');
  const oak = await found(ben, 'OAK');
  const sizes = async () => [(await rowOf(city, elm)).members, (await rowOf(city, oak)).members];
  // The first clan loses its AI players first, and the second one would be next.
  for (const [index, player] of founders.entries())
    if ((await sizes())[0] === 8) await found(player, `FIR${index}`);
  expect(await sizes()).toEqual([expect.toSatisfy((members) => members < 8), 8]);
  await anna.clash_challenge({ p_clan: oak });
  const [challenge] = (await ben.clash_state()).incoming;
  await ben.clash_answer({ p_id: challenge?.id ?? 0, p_yes: true });
  expect(await sizes()).toEqual([8, 8]);
});

test('AI players in a clash can also join the next one', async () => {
  const [anna] = await traders(city, '@anna');
  const clan = await found(anna, 'OAK');
  await city.atomic(async (call) => {
    const [one, other, third] = await call.all<{ id: number }>`select id from clans where is_bot order by id`;
    await beginClash(call, { clan: one?.id ?? 0, other: other?.id ?? 0 });
    await call.all`insert into clash_fighters (clash, player, clan)
      select clashes.id, players.id, ${one?.id} from clashes, players where is_neighbour and not is_bot`;
    await beginClash(call, { clan, other: third?.id ?? 0 });
  });
  expect((await anna.clash_state()).live).toMatchObject({ us: { size: 8 }, them: { size: 8 } });
});

test("AI players who leave aren't mentioned in the clan's news", async () => {
  const others = Array.from({ length: 18 }, (_, at) => `@a${at}`);
  const [anna, ...founders] = await traders(city, '@anna', ...others);
  const clan = await found(anna, 'OAK');
  for (const [index, player] of founders.entries()) await found(player, `FIR${index}`);
  expect((await rowOf(city, clan)).members).toBeLessThan(8);
  const news = await city.atomic(
    (call) => call.all`select text from clan_log where clan = ${clan} order by id`,
  );
  expect(news).toEqual([{ text: '@anna founded the clan.' }, { text: '@anna joined.' }]);
});

test("AI players don't join closed clans, or stay after the last player", async () => {
  const [anna, ben] = await traders(city, '@anna', '@ben');
  // After Friday's closing bell, a clan would stay until its members have their prizes.
  await waitForMonday(city);
  const closed = await found(anna, 'OAK', { p_open: false });
  const left = await found(ben, 'ELM');
  await expect(anna.wars_attack({ p_district: 1 })).rejects.toThrow('clan_too_small');
  expect((await rowOf(city, closed)).members).toBe(1);
  await anna.clan_update({ p_name: 'Oak', p_motto: '', p_logo: logo, p_open: true });
  await anna.wars_attack({ p_district: 1 });
  expect((await rowOf(city, closed)).members).toBe(8);
  await ben.clan_leave();
  expect(await rowOf(city, left)).toBeUndefined();
});

test("three clans of AI traders trade, and players can't join them", async () => {
  const clans = await city.atomic(
    (call) =>
      call.all<{
        id: number;
        members: number;
      }>`select id, members from page.clan_board where is_bot order by id`,
  );
  expect(clans.map(({ members }) => members)).toEqual(aiClans.map(({ members }) => members.length));
  const [anna] = await traders(city, '@anna');
  await expect(anna.clan_join({ p_clan: clans[0]?.id ?? 0 })).rejects.toThrow('bot_clan');
  const context = { settings: { stockPrices: '' }, atomic: city.atomic } as ServerContext;
  for (let round = 0; round < 60; round++) {
    city.wait(2);
    await aiTrading.runWithContext(context);
  }
  const sides = await city.atomic(
    (call) =>
      call.all`select side from stock_trades join players on players.id = player where is_bot group by side order by side`,
  );
  expect(sides).toEqual([{ side: 'buy' }, { side: 'sell' }]);
  expect(await wrongBalances(city)).toEqual([]);
});
