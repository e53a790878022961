import { expect, test } from 'vitest';
import { HOUR } from '../../../records/time.ts';
import { gameWeek } from '../../../records/week.ts';
import { testCity } from '../../testing/city.ts';
import { wrongBalances } from '../../testing/land.ts';

const city = testCity({ isPlayMoney: true });

test('weekly quests pay once, with a bonus for all, and restart on Monday', async () => {
  const [anna] = await city.players('@Anna');
  const { monday, ends } = gameWeek(new Date());
  // Waits for Monday, as this week may end during the test.
  city.wait((ends.getTime() - Date.now()) / HOUR + 12);
  const claim = (p_code: string) => anna.empire_quest_claim({ p_code });
  const quests = async () => (await anna.empire_quests()).weekly;
  await expect(claim('w_likes')).rejects.toThrow('quest_open');
  await expect(claim('all')).rejects.toThrow('quest_open');
  await expect(claim('w_nothing')).rejects.toThrow('bad_quest');
  for (const { code } of await quests())
    await city.atomic(async (call) => {
      const events = {
        w_days: 'playDay',
        w_likes: 'likeCity',
        w_parks: 'visitPark',
        w_treasure: 'findTreasure',
      };
      const event = events[code as keyof typeof events];
      if (event)
        await call.all`insert into doings values (${anna.id}, ${event}, ${call.now}, 5)
          on conflict (player, event, day) do update set amount = 5`;
      else await call.all`insert into trades values ('0x1', 0, ${anna.id}, ${call.now}, 50, 0)`;
    });
  const { balance } = await anna.empire_me();
  let paid = 0;
  for (const { code } of await quests()) {
    paid += (await claim(code)).reward;
    await expect(claim(code)).rejects.toThrow('claimed');
  }
  paid += (await claim('all')).reward;
  await expect(claim('all')).rejects.toThrow('claimed');
  expect((await anna.empire_me()).balance).toBe(balance + paid);
  city.wait(7 * 24);
  const next = await anna.empire_quests();
  expect(next.bonus_claimed).toBe(false);
  expect(next.weekly.filter(({ claimed, progress }) => claimed || progress)).toEqual([]);
  expect(Date.parse(next.resets) - monday.getTime()).toBeGreaterThan(20 * 24 * HOUR);
  expect(await wrongBalances(city)).toEqual([]);
});
