import { expect, test } from 'vitest';
import { testCity } from '../../../testing/city.ts';
import { makeEligible, traders } from '../../../testing/clans.ts';
import { faultIn, tidy } from './manners.ts';
import { smallTalk } from './small-talk.ts';
import { TALKS } from './talks.ts';

const city = testCity();
const seconds = 1 / 3600;

/** Starts at noon, so that the day doesn't change during the test. */
function waitForNoon() {
  city.wait(36 - ((Date.now() / 3_600_000) % 24));
}

async function fromX(name: string) {
  const caller = await city.newcomer('x', name);
  await caller.korl_login({});
  return caller;
}

function feed() {
  return city.atomic(
    (call) => call.all<{ id: number; handle: string; body: string }>`select * from page.chat_feed`,
  );
}

function pointsOf(handle: string) {
  return city.atomic(
    (call) => call.one`select xp, level, verified from page.pass_board where handle = ${handle}`,
  );
}

test('only players on X can chat, at a limited pace', async () => {
  const [mail] = await city.players('@Mail');
  for (const caller of [city.guest, mail]) {
    await expect(caller.chat_post({ p_body: 'gm' })).rejects.toThrow('x_only');
    await expect(caller.chat_report({ p_id: 1 })).rejects.toThrow('x_only');
  }
  const anna = await fromX('@Anna');
  await anna.chat_post({ p_body: ' <b>gm</b> 🔥 ' });
  expect((await feed())[0]).toMatchObject({ handle: '@Anna', body: '<b>gm</b> 🔥' });
  await expect(anna.chat_post({ p_body: 'gm again' })).rejects.toThrow('slow_down');
  city.wait(6 * seconds);
  await expect(anna.chat_post({ p_body: '<B>GM</B> 🔥' })).rejects.toThrow('duplicate');
  expect(await pointsOf('@Anna')).toEqual({ xp: 5, level: 1, verified: true });
});

test('a name that differs from the one on X has no at sign', async () => {
  await city.players('@Anna');
  const anna = await fromX('@Anna');
  await anna.chat_post({ p_body: 'gm' });
  expect((await feed())[0]?.handle).toBe('Anna2');
});

test('a day has room for 100 messages', async () => {
  waitForNoon();
  const anna = await fromX('@Anna');
  for (let number = 0; number < 100; number++) {
    await anna.chat_post({ p_body: `Brick ${number}` });
    city.wait(5 * seconds);
  }
  await expect(anna.chat_post({ p_body: 'One more' })).rejects.toThrow('daily_limit');
  city.wait(24);
  await anna.chat_post({ p_body: 'One more' });
});

test('two reports hide a message, and three hidden ones mute their writer for a day', async () => {
  waitForNoon();
  const rude = await fromX('@Rude');
  const [anna, ben, spare] = await traders(city, '@Anna', '@Ben', '@Spare');
  await makeEligible(city, anna, ben);
  for (const body of ['one', 'two', 'three']) {
    await rude.chat_post({ p_body: body });
    const [message] = await feed();
    const report = { p_id: Number(message?.id) };
    await expect(rude.chat_report(report)).rejects.toThrow('own_message');
    await anna.chat_report(report);
    await anna.chat_report(report);
    await spare.chat_report(report);
    expect((await feed())[0]?.body).toBe(body);
    await ben.chat_report(report);
    expect((await feed())[0]?.body).not.toBe(body);
    city.wait(6 * seconds);
  }
  await expect(rude.chat_post({ p_body: 'four' })).rejects.toThrow('muted');
  city.wait(24);
  await rude.chat_post({ p_body: 'four' });
});

test.each([
  ['Is 3.5 better than 2.Yes', ''],
  ['😀'.repeat(140), ''],
  ['', 'bad_message'],
  ['\u200B \u202E', 'bad_message'],
  ['\u3164\u2800', 'bad_message'],
  ['a'.repeat(281), 'bad_message'],
  ['a\n'.repeat(11), 'bad_message'],
  ['see https://city.test', 'note_check'],
  ['free coins at korl.xyz', 'note_check'],
  ['free coins at ｋｏｒｌ．ｃｏｍ', 'note_check'],
  ['join t.zz/herd', 'note_check'],
  [`buy 0x${'ab'.repeat(20)}`, 'note_check'],
  ['buy 7EcDhSYGxXyscszYEp35KHN8vvw3svAuLKTzXwCFLtV', 'note_check'],
  ['ask Support', 'note_check'],
])('"%s" gets "%s"', (message, fault) => {
  expect(faultIn(tidy(message))).toBe(fault);
});

test('messages keep joined emoji, but lose control characters and stacked accents', () => {
  expect(tidy('👩\u200D💻 hi\u202E\u0007\n\n\n\nthere')).toBe('👩\u200D💻 hi\nthere');
  expect(tidy(`z${'\u0301'.repeat(60)}algo`).length).toBeLessThan(12);
});

test('AI players chat in turn, within the rules of the chat', async () => {
  expect(TALKS.flat().filter(faultIn)).toEqual([]);
  const before = await feed();
  expect(before.length).toBeGreaterThan(5);
  expect(before.filter(({ handle }) => handle.startsWith('@'))).toEqual([]);
  for (let hours = 0; hours < 24; hours++) {
    city.wait(1);
    await city.atomic((call) => smallTalk.run(call));
  }
  const messages = await feed();
  expect(messages.length).toBeGreaterThan(before.length);
  expect(messages.filter((message, index) => message.handle === messages[index + 1]?.handle)).toEqual([]);
});
