import { expect, test } from 'vitest';
import { type Caller, testCity } from '../../testing/city.ts';
import { clearLand, giveShops } from '../../testing/land.ts';

const city = testCity();

function write(from: Caller, p_handle: string, p_body = 'Hello!') {
  return from.empire_send_msg({ p_handle, p_body });
}

async function bodies(player: Caller, p_handle: string) {
  const { msgs } = await player.empire_thread({ p_handle });
  return msgs.map(({ body, mine }) => `${mine ? 'me: ' : ''}${body}`);
}

test('a stranger writes three messages, and more once there is an answer', async () => {
  const [anna, ben] = await city.players('@Anna', '@Ben');
  await write(anna, '@ben', '  One \n\n\n of three ');
  await write(anna, '@ben', 'Two');
  await write(anna, '@ben', 'Three');
  await expect(write(anna, '@ben', 'Four')).rejects.toThrow('wait_reply');
  expect(await ben.empire_inbox()).toMatchObject({
    convs: [{ h: '@Anna', preview: 'Three', unread: 3 }],
    unread: 3,
  });
  expect(await bodies(ben, '@anna')).toEqual(['One \n of three', 'Two', 'Three']);
  expect(await ben.empire_inbox()).toMatchObject({ convs: [{ unread: 0 }], unread: 0 });
  await write(ben, '@Anna', 'Hi');
  await write(anna, '@ben', 'Four');
  expect(await anna.empire_inbox()).toMatchObject({ convs: [{ h: '@Ben', preview: 'Four', unread: 1 }] });
  expect((await bodies(anna, '@ben')).slice(2)).toEqual(['me: Three', 'Hi', 'me: Four']);

  for (const body of [' \n ', 'x'.repeat(501)])
    await expect(write(anna, '@ben', body)).rejects.toThrow('bad_msg');
  for (const nobody of ['@nobody', '@Anna', 'deduvevu'])
    await expect(write(anna, nobody)).rejects.toThrow('no_player');
});

test('accepted followers can keep writing', async () => {
  const [anna, ben] = await city.players('@Anna', '@Ben');
  for (let count = 0; count < 3; count++) await write(anna, '@ben');
  await anna.empire_follow({ p_handle: '@BEN', p_on: true });
  await expect(write(anna, '@ben')).rejects.toThrow('wait_reply');
  const counts = (player: Caller) => player.empire_social_counts({ p_handle: '@Ben' });
  expect(await counts(anna)).toEqual({ followers: 0, following: 0, me: 'pending' });
  expect((await ben.empire_inbox()).requests).toMatchObject([{ h: '@Anna' }]);
  await ben.empire_follow_answer({ p_handle: '@Anna', p_accept: true });
  expect(await counts(anna)).toEqual({ followers: 1, following: 0, me: 'accepted' });
  expect((await anna.empire_inbox()).notices).toMatchObject([
    { text: '🤝 @Ben accepted your follow request' },
  ]);
  expect(await counts(city.guest)).toEqual({ followers: 1, following: 0, me: '' });
  await write(anna, '@ben');

  await anna.empire_follow({ p_handle: '@Ben', p_on: false });
  await anna.empire_follow({ p_handle: '@Ben', p_on: true });
  await ben.empire_follow_answer({ p_handle: '@Anna', p_accept: false });
  expect(await counts(anna)).toEqual({ followers: 0, following: 0, me: '' });
  await expect(ben.empire_follow_answer({ p_handle: '@Anna', p_accept: true })).rejects.toThrow('no_request');
});

test('limits messages to friends without a reply, and requests after a refusal', async () => {
  city.settings.siteAddress = 'https://city.test';
  const [anna, ben] = await city.players('@Anna', '@Ben');
  await expect(write(anna, '@ben', 'Free coins at korl.xyz')).rejects.toThrow('no_links');
  await write(anna, '@ben', 'Look at https://city.test/#plot=3,4');
  await write(ben, '@anna', 'Hi');
  const answers = new Set<string>();
  for (let count = 0; count < 40; count++) {
    if (count % 4 === 0) city.wait(1 / 60);
    answers.add(await write(anna, '@ben', `Hey ${count}`).then(String, ({ message }) => message));
  }
  expect([...answers]).toEqual(['true', 'wait_reply']);
  await write(ben, '@anna', 'What?');
  for (let count = 0; count < 5; count++) await write(anna, '@ben', `Hey ${count}`);
  await expect(write(anna, '@ben', 'Hey')).rejects.toThrow('slow_down');

  const follow = (p_on: boolean) => anna.empire_follow({ p_handle: '@ben', p_on });
  await follow(true);
  city.wait(6 * 24);
  await ben.empire_follow_answer({ p_handle: '@Anna', p_accept: false });
  city.wait(6 * 24);
  await expect(follow(true)).rejects.toThrow('asked_lately');
  city.wait(2 * 24);
  for (let count = 0; count < 3; count++) {
    await follow(true);
    await follow(false);
  }
  await expect(follow(true)).rejects.toThrow('asked_lately');
});

test("a blocked player can't reach the other one in any way", async () => {
  const [anna, ben] = await city.players('@Anna', '@Ben');
  await ben.empire_follow({ p_handle: '@Anna', p_on: true });
  await anna.empire_follow_answer({ p_handle: '@Ben', p_accept: true });
  await write(ben, '@anna', 'Buy my coins!');
  await anna.empire_block({ p_handle: '@ben', p_on: true });
  expect(await anna.empire_inbox()).toMatchObject({ unread: 0, requests: [] });
  expect(await ben.empire_social_counts({ p_handle: '@Anna' })).toMatchObject({ followers: 0, me: '' });
  const tries = (player: Caller, p_handle: string) => [
    () => write(player, p_handle),
    () => player.empire_follow({ p_handle, p_on: true }),
    () => player.empire_gift({ p_handle, p_amount: 100, p_note: 'Read this' }),
  ];
  for (const attempt of tries(ben, '@Anna')) await expect(attempt()).rejects.toThrow('blocked');
  for (const attempt of tries(anna, '@Ben')) await expect(attempt()).rejects.toThrow('you_blocked');
  expect(await anna.empire_thread({ p_handle: '@Ben' })).toMatchObject({ blocked: true });
  expect(await anna.empire_blocked()).toEqual(['@Ben']);
  await anna.empire_block({ p_handle: '@ben', p_on: false });
  await write(ben, '@anna', 'Sorry');
});

test('AI players answer after a while, accept followers and follow back', async () => {
  const [anna] = await city.players('@Anna');
  const neighbours = await city.atomic(
    (call) => call.all<{ handle: string }>`select handle from players
      where is_neighbour and handle like '@%' order by handle limit 12`,
  );
  const [first = '', ...others] = neighbours.map(({ handle }) => handle);
  const counts = () => anna.empire_social_counts({ p_handle: first });
  const before = await counts();
  await write(anna, first, 'hello');
  await write(anna, first, 'How do I get more coins?');
  await anna.empire_follow({ p_handle: first, p_on: true });
  expect(await bodies(anna, first)).toHaveLength(2);
  expect((await anna.empire_inbox()).unread).toBe(0);
  city.wait(1 / 60);
  expect((await bodies(anna, first)).slice(2)).toEqual([
    'Daily reward, opening bell, missions, tasks on the map. All free, every day.',
  ]);
  expect(await counts()).toEqual({ ...before, followers: (before?.followers ?? 0) + 1, me: 'accepted' });

  for (const p_handle of others) await anna.empire_follow({ p_handle, p_on: true });
  expect((await anna.empire_inbox()).requests).toEqual([]);
  city.wait(1);
  expect((await anna.empire_inbox()).requests.length).toBeGreaterThan(4);
});

test('shop owners learn once why their rent drops after the first week', async () => {
  const [anna, ben] = await city.players('@Anna', '@Ben');
  await clearLand(city);
  await giveShops(city, [anna]);
  const noticesOf = async (player: Caller) => (await player.empire_inbox()).notices.map(({ text }) => text);
  city.wait(24);
  await anna.empire_collect();
  expect(await noticesOf(anna)).toEqual([]);
  city.wait(7 * 24);
  expect(await noticesOf(anna)).toEqual([expect.stringMatching('Your first week is over')]);
  // A first shop after that week has never earned double rent.
  await clearLand(city);
  await giveShops(city, [ben]);
  expect([await noticesOf(anna), await noticesOf(ben)]).toEqual([[], []]);
});
