import { expect, test } from 'vitest';
import { dateOf, gameWeek } from '../../../records/week.ts';
import { recordAction } from '../../city/earning/doings.ts';
import { payOnce } from '../../city/earning/paid-goals.ts';
import { giveHome } from '../../city/village/homes.ts';
import type { Action } from '../../content/events.ts';
import { testCity } from '../../testing/city.ts';
import { clearLand, give, giveShops, wrongBalances } from '../../testing/land.ts';

const city = testCity();

test('pays for all finished goals at once, and only once', async () => {
  const [anna] = await city.players('@Anna');
  expect((await anna.empire_missions()).list).toHaveLength(3);
  expect((await anna.empire_me()).finished).toEqual([]);
  await city.atomic(async (call) => {
    // Picks missions that count single actions.
    await call.all`update missions set codes = '{bell,chat,like}' where player = ${anna.id}`;
    for (const event of ['ringBell', 'chat', 'likeCity'] as const)
      for (let times = 0; times < 5; times++) await recordAction(call, { id: anna.id } as never, event);
  });
  const { finished, balance } = await anna.empire_me();
  const waiting = finished.reduce((sum, { coins }) => sum + coins, 0);
  expect(finished).toContainEqual(expect.objectContaining({ screen: 'missions', count: 3 }));
  // Finished missions may complete a quest, too.
  const { coins, got } = await anna.empire_finished_claim();
  expect(coins).toBeGreaterThanOrEqual(waiting);
  expect(got).toContainEqual(expect.objectContaining({ from: 'missions' }));
  const after = await anna.empire_me();
  expect(after.balance).toBe(balance + coins);
  expect(after.finished).toEqual([]);
  expect(await anna.empire_finished_claim()).toEqual({ coins: 0, got: [], food: [] });
  expect(await wrongBalances(city)).toEqual([]);
});

test('the bonus for all quests of a week is collected with the last of them', async () => {
  const [anna] = await city.players('@Anna');
  const { weekly, bonus } = await anna.empire_quests();
  const open = weekly.filter(({ code }) => code !== 'w_trade');
  await city.atomic(async (call) => {
    const me = { id: anna.id } as never;
    // This quest takes a wallet. It counts as paid.
    await payOnce(call, me, { source: 'quest', code: 'w_trade', day: dateOf(gameWeek(call.now).monday) }, 0);
    for (const { event, goal } of open) await recordAction(call, me, event as Action, goal);
  });
  const [quests] = (await anna.empire_me()).finished.filter(({ screen }) => screen === 'quests');
  const coins = open.reduce((sum, { reward }) => sum + reward, bonus);
  expect(quests).toEqual({ screen: 'quests', count: open.length, coins });
  await anna.empire_finished_claim();
  expect((await anna.empire_quests()).bonus_claimed).toBe(true);
});

test('takes everything that waits at once, in the city and on other maps', async () => {
  const [anna] = await city.players('@Anna');
  await clearLand(city);
  await give(city, anna, 1_000_000);
  await anna.empire_buy_land({ p_x: 40, p_y: 46 });
  await anna.empire_build({ p_x: 40, p_y: 46, p_item: 'lemonade' });
  await anna.empire_savings_deposit({ p_amount: 100_000 });
  const { list } = (await anna.empire_earn()).tasks;
  await anna.empire_task_start({ p_idx: list[0]?.idx ?? 0 });
  await city.atomic(async (call) => {
    await giveHome(call, anna as never, 1);
    await call.insert('farm_jobs', [
      { player: anna.id, code: 'hen', product: 'egg', qty: 3, ready_at: call.now },
    ]);
  });
  await anna.empire_plant({ p_home: 1, p_bed: 1, p_crop: 'carrot' });
  city.wait(30);
  await anna.empire_collect();
  city.wait(1);
  const before = await anna.empire_me();
  expect(before.waiting).toEqual(['visitors', 'interest', 'task', 'farm']);

  const { coins, got, food } = await anna.empire_finished_claim();
  const sources = got.map(({ from }) => from);
  for (const from of ['rent', 'daily reward', 'nyse', 'visitors', 'interest', 'task'])
    expect(sources, 'what paid').toContain(from);
  expect(food).toEqual([
    { icon: '🥕', name: 'Carrot', count: 4 },
    { icon: '🥚', name: 'Egg', count: 3 },
  ]);
  const after = await anna.empire_me();
  expect(after).toMatchObject({ balance: before.balance + coins, waiting: [], free_coins: 0, pending: 0 });
  expect(await wrongBalances(city)).toEqual([]);
});

test('a refused part leaves the others to be collected', async () => {
  const [anna] = await city.players('@Anna');
  await city.atomic((call) => call.all`update players set balance = -500 where id = ${anna.id}`);
  const { got } = await anna.empire_finished_claim();
  expect(got.map(({ from }) => from)).toContain('daily reward');
});

test('only announces what can be collected', async () => {
  const [anna] = await city.players('@Anna');
  await clearLand(city);
  await giveShops(city, [anna]);
  city.wait(30);
  await anna.empire_collect();
  await city.atomic(async (call) => {
    await call.insert('farm_jobs', [
      { player: anna.id, code: 'hen', product: 'egg', qty: 3, ready_at: call.now },
    ]);
  });
  expect((await anna.empire_me()).waiting).toEqual(['visitors']);
  await clearLand(city);
  await giveShops(city, [anna], 'path');
  expect((await anna.empire_me()).waiting).toEqual([]);
});
