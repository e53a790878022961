import { expect, test } from 'vitest';
import { dateOf, gameWeek } from '../../../records/week.ts';
import { note } from '../../city/earning/doings.ts';
import { payOnce } from '../../city/earning/paid-goals.ts';
import type { Action } from '../../content/events.ts';
import { testCity } from '../../testing/city.ts';
import { wrongBalances } from '../../testing/land.ts';

const city = testCity();

test('pays for all finished goals at once, and only once', async () => {
  const [anna] = await city.players('@Anna');
  expect((await anna.empire_missions()).list).toHaveLength(3);
  expect((await anna.empire_me()).finished).toEqual([]);
  await city.atomic(async (call) => {
    // Picks missions that count single actions.
    await call.all`update missions set codes = '{bell,chat,like}' where player = ${anna.id}`;
    for (const event of ['ringBell', 'chat', 'likeCity'] as const)
      for (let times = 0; times < 5; times++) await note(call, { id: anna.id } as never, event);
  });
  const { finished, balance } = await anna.empire_me();
  const waiting = finished.reduce((sum, { coins }) => sum + coins, 0);
  expect(finished).toContainEqual(expect.objectContaining({ screen: 'missions', count: 3 }));
  // Finished missions may complete a quest, too.
  const { coins } = await anna.empire_finished_claim();
  expect(coins).toBeGreaterThanOrEqual(waiting);
  const after = await anna.empire_me();
  expect(after.balance).toBe(balance + coins);
  expect(after.finished).toEqual([]);
  expect(await anna.empire_finished_claim()).toEqual({ coins: 0 });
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
    for (const { event, goal } of open) await note(call, me, event as Action, goal);
  });
  const [quests] = (await anna.empire_me()).finished.filter(({ screen }) => screen === 'quests');
  const coins = open.reduce((sum, { reward }) => sum + reward, bonus);
  expect(quests).toEqual({ screen: 'quests', count: open.length, coins });
  await anna.empire_finished_claim();
  expect((await anna.empire_quests()).bonus_claimed).toBe(true);
});
