import { expect, test } from 'vitest';
import { playerOf } from '../../city/coins/debts.ts';
import { recordAction } from '../../city/earning/doings.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { clearLand, enrich, give, wrongBalances } from '../../testing/land.ts';

const city = testCity();

async function openShop(player: Caller) {
  await player.empire_buy_land({ p_x: 40, p_y: 46 });
  await player.empire_build({ p_x: 40, p_y: 46, p_item: 'lemonade' });
  city.wait(3);
  await player.empire_collect();
}

/** Marks the first chapters as done. */
function payChapters(player: Caller, count: number) {
  return city.atomic(async (call) => {
    for (let chapter = 1; chapter <= count; chapter++)
      await call.all`insert into paid_goals
        values (${player.id}, 'story', '-infinity', ${String(chapter)}, 0, ${call.now})`;
  });
}

test('a chapter opens after the one before it, and is paid once its steps are done', async () => {
  const [anna] = await city.players('@Anna');
  await clearLand(city);
  const claim = (p_chapter: number) => anna.empire_story_claim({ p_chapter });
  await expect(claim(0)).rejects.toThrow('bad_chapter');
  await expect(claim(1)).rejects.toThrow('steps_open');
  await expect(claim(2)).rejects.toThrow('story_locked');
  await openShop(anna);
  const { balance, story } = await anna.empire_me();
  expect(story?.chapter).toMatchObject({ n: 1, done: true, reward: 1_000 });
  expect(await claim(1)).toEqual({ reward: 1_000, finished: false });
  await expect(claim(1)).rejects.toThrow('claimed');
  const after = await anna.empire_me();
  expect(after.balance).toBe(balance + 1_000);
  expect(after.story?.chapter).toMatchObject({ n: 2, open: true, done: false });
  expect(await wrongBalances(city)).toEqual([]);
});

test('the first-shop step stays done after the shop is sold', async () => {
  const [anna] = await city.players('@Anna');
  await clearLand(city);
  await openShop(anna);
  await anna.empire_sell_building({ p_x: 40, p_y: 46 });
  expect((await anna.empire_story_me()).chapters[0]?.done).toBe(true);
});

test("a road isn't greenery", async () => {
  const [anna] = await city.players('@Anna');
  await clearLand(city);
  await openShop(anna);
  await give(city, anna, 100_000);
  const isGreen = async () => (await anna.empire_earn()).starter.find(({ code }) => code === 'tree')?.done;
  for (const [x, p_item, green] of [
    [41, 'road', false],
    [42, 'tree', true],
  ] as const) {
    await anna.empire_buy_land({ p_x: x, p_y: 46 });
    await anna.empire_build({ p_x: x, p_y: 46, p_item });
    expect(await isGreen()).toBe(green);
  }
});

test('claiming the last chapter finishes the story', async () => {
  const [anna] = await city.players('@Anna');
  const { chapters } = await anna.empire_story_me();
  expect(chapters.every(({ steps }) => steps.length)).toBe(true);
  await payChapters(anna, 4);
  await expect(anna.empire_story_claim({ p_chapter: 5 })).rejects.toThrow('steps_open');
  await enrich(city, anna, 1_000_000);
  await clearLand(city);
  await city.atomic(async (call) => {
    const shop = { y: 46, owner: anna.id, land: 9_000, paid: 2_000, item: 'lemonade' };
    await call.insert(
      'plots',
      [40, 41].map((x) => ({ ...shop, x })),
    );
    await recordAction(call, await playerOf(call, anna.id), 'upgrade');
  });
  expect(await anna.empire_story_claim({ p_chapter: 5 })).toEqual({ reward: 4_000, finished: true });
  expect((await anna.empire_me()).story).toBeNull();
  expect((await anna.empire_story_me()).finished).toBe(true);
});
