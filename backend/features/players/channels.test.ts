import { expect, test } from 'vitest';
import { playerOf } from '../../city/coins/debts.ts';
import { channelTalks } from '../../city/neighbours/out-and-about/channel-talks.ts';
import { outAndAbout, targetOnlineCount } from '../../city/neighbours/out-and-about/out-and-about.ts';
import { addLine } from '../../city/talk/lines.ts';
import { helpTalks, mapTalks, plazaTalks, tradeTalks } from '../../content/neighbours/talks.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { makeEligible } from '../../testing/clans.ts';
import { shareHome } from '../../testing/homes.ts';
import { faultIn } from './chat/manners.ts';

const city = testCity();
const seconds = 1 / 3600;

function say(from: Caller, p_body: string, p_channel = 'plaza') {
  return from.empire_chat_send({ p_channel, p_body, p_kind: 'msg' });
}

function wave(from: Caller, p_body = '👋', p_channel = 'm0') {
  return from.empire_chat_send({ p_channel, p_body, p_kind: 'emote' });
}

const players = ['@Anna', '@Benn', '@Cleo', '@Rude'];

/** Messages of the players in these tests, as `reader` sees them. */
async function messagesFor(reader: Caller, p_channel = 'plaza', p_after = 0) {
  const { msgs } = await reader.empire_chat_list({ p_channel, p_after });
  return msgs.filter(({ h }) => players.includes(h)).map(({ t }) => t);
}

const turned = '\u202Edlrow \u2066olleh';

test.each([
  ['<b onclick="alert(1)">gm</b>', '<b onclick="alert(1)">gm</b>'],
  [' two \n\n lines ', 'two lines'],
  [turned, 'dlrow olleh'],
  ['my shop: https://city.test/#plot=3,4. Look!', 'my shop: https://city.test/#plot=3,4. Look!'],
  ['x'.repeat(280), 'x'.repeat(280)],
])('shows "%s" as "%s"', async (message, expected) => {
  city.settings.siteAddress = 'https://city.test';
  const [anna] = await city.players('@Anna');
  await say(anna, message);
  expect(await messagesFor(city.guest)).toEqual([expected]);
});

test.each([
  ['x'.repeat(281), 'bad_text'],
  [' \u200B\u202E ', 'bad_text'],
  ['free coins at korl.xyz', 'no_links'],
  ['https://city.test.evil.com', 'no_links'],
  ['https://city.test@evil.com', 'no_links'],
  ['https://city.test/?to=https://evil.com', 'no_links'],
  [`send it to 0x${'ab'.repeat(20)}`, 'no_links'],
])('"%s" is refused with %s', async (message, code) => {
  city.settings.siteAddress = 'https://city.test';
  const [anna] = await city.players('@Anna');
  await expect(say(anna, message)).rejects.toThrow(code);
});

test('refuses repeated lines, and forty lines in a minute', async () => {
  const [anna] = await city.players('@Anna');
  await say(anna, 'Hello');
  await expect(say(anna, 'HELLO ', 'trade')).rejects.toThrow('same_text');
  const answers: string[] = [];
  for (let line = 0; line < 40; line++) {
    city.wait(1.4 * seconds);
    const failed = await say(anna, `Brick ${line}`).catch(({ message }) => message);
    answers.push(typeof failed === 'string' ? failed : 'said');
  }
  expect(answers.filter((answer) => answer === 'said').length).toBeLessThan(25);
  expect(new Set(answers)).toEqual(new Set(['said', 'slow_down']));
  city.wait(60 * seconds);
  await say(anna, 'Hello');
});

test('reports of three people hide a line, but not those of newcomers or one home', async () => {
  const [rude, ...others] = await city.players('@Rude', '@Anna', '@Benn', '@Cleo');
  const beReported = async (line: string, reporters: Caller[]) => {
    const { id: p_id } = await say(rude, line);
    for (const reporter of reporters) await reporter.empire_chat_report({ p_id });
    return messagesFor(city.guest);
  };
  const [anna, ben, cleo] = others;
  expect(await beReported('One', others)).toEqual(['One']);
  await makeEligible(city, ...others);
  expect(await beReported('Two', [anna, anna, anna, ben])).toEqual(['One', 'Two']);
  expect(await beReported('Three', [anna, ben, cleo])).toEqual(['One', 'Two']);
  await shareHome(city, [ben, cleo]);
  expect(await beReported('Four', others)).toEqual(['One', 'Two', 'Four']);
  const own = await say(rude, 'Five');
  await expect(rude.empire_chat_report({ p_id: own.id })).rejects.toThrow('own_message');
});

test('three hidden lines mute a player for a day', async () => {
  const [rude, ...others] = await city.players('@Rude', '@Anna', '@Benn', '@Cleo');
  await makeEligible(city, ...others);
  for (const line of ['One', 'Two', 'Three']) {
    const { id: p_id } = await say(rude, line);
    for (const other of others) await other.empire_chat_report({ p_id });
  }
  await expect(say(rude, 'Hello again')).rejects.toThrow('muted');
  city.wait(25);
  await say(rude, 'Hello again');
});

test('waves are only visible on their map, for a minute', async () => {
  const [anna, ben] = await city.players('@Anna', '@Benn');
  await expect(wave(anna, '💩')).rejects.toThrow('bad_emote');
  await expect(wave(anna, '👋', 'm8')).rejects.toThrow('bad_channel');
  await say(anna, 'Hi from the beach', 'm1');
  const { id } = await wave(anna, '👋', 'm1');
  city.wait(15 * seconds);
  await wave(anna, '👋', 'm1');
  expect(await messagesFor(ben, 'm1')).toEqual(['Hi from the beach', '👋', '👋']);
  expect(await messagesFor(ben, 'm1', id)).toEqual(['👋']);
  expect(await messagesFor(ben, 'm0')).toEqual([]);
  city.wait(61 * seconds);
  expect(await messagesFor(ben, 'm1')).toEqual(['Hi from the beach']);
});

test('hides blocked players in the chat and online', async () => {
  const [anna, ben, cleo] = await city.players('@Anna', '@Benn', '@Cleo');
  for (const player of [anna, ben]) await player.empire_ping({ p_world: 1 });
  await say(ben, 'Hello');
  const online = async (reader: Caller) =>
    (await reader.empire_online({ p_world: null })).map(({ h }) => h).filter((h) => players.includes(h));
  expect(await online(anna)).toEqual(['@Anna', '@Benn']);
  await anna.empire_block_set({ p_handle: '@benn', p_on: true });
  expect(await messagesFor(anna)).toEqual([]);
  expect(await online(anna)).toEqual(['@Anna']);
  expect(await messagesFor(cleo)).toEqual(['Hello']);
  const { online: count } = await anna.empire_chat_list({ p_channel: 'm1', p_after: 0 });
  // AI players are online, too, but don't count.
  expect(count).toBe(1);
  city.wait(121 * seconds);
  expect(await online(cleo)).toEqual([]);
});

test('AI players talk to and answer a player alone in the evening', async () => {
  const [anna] = await city.players('@Anna');
  const lines = async (p_channel: string) =>
    (await anna.empire_chat_list({ p_channel, p_after: 0 })).msgs.filter(({ mine }) => !mine);
  const pass = async (minutes: number) => {
    for (let minute = 0; minute < minutes; minute++) {
      city.wait(60 * seconds);
      await anna.empire_ping({ p_world: 0 });
      await city.atomic((call) => outAndAbout.run(call));
      await city.atomic((call) => channelTalks.run(call));
    }
  };
  expect((await lines('plaza')).length).toBeGreaterThan(5);
  await pass(45);
  for (const channel of ['plaza', 'trade', 'help', 'm0'])
    expect((await lines(channel)).filter(({ at }) => Date.parse(at) > Date.now()).length).toBeGreaterThan(0);
  expect(await lines('m1')).toEqual([]);

  const before = (await lines('help')).length;
  await say(anna, 'Does anybody know where factories go?', 'help');
  expect((await lines('help')).length).toBe(before);
  await pass(1);
  expect((await lines('help')).at(-1)?.t).toMatch(/Industrial Park/);
});

test('newcomers who say hello one after the other are answered', async () => {
  const [anna, ben, cleo] = await city.players('@Anna', '@Benn', '@Cleo');
  await city.atomic((call) => outAndAbout.run(call));
  for (const [index, from] of [anna, ben, cleo].entries()) {
    await say(from, ['Hello!', 'hi all', 'Hey there'][index] ?? '', 'help');
    city.wait(20 * seconds);
  }
  city.wait(60 * seconds);
  const { msgs } = await anna.empire_chat_list({ p_channel: 'help', p_after: 0 });
  const last = msgs.findIndex(({ t }) => t === 'Hello!');
  expect(msgs.slice(last).filter(({ h }) => !players.includes(h)).length).toBeGreaterThan(0);
});

test("AI players don't interrupt players who talk to each other", async () => {
  const [anna, ben] = await city.players('@Anna', '@Benn');
  for (const [number, from] of [anna, ben, anna, ben].entries()) {
    await say(from, `How are you? ${number}`, 'help');
    city.wait(5 * seconds);
  }
  city.wait(60 * seconds);
  const { msgs } = await anna.empire_chat_list({ p_channel: 'help', p_after: 0 });
  expect(msgs.slice(-4).map(({ h }) => h)).toEqual(['@Anna', '@Benn', '@Anna', '@Benn']);
});

/** Sends a message through another server, whose clock may be ahead. */
function sayElsewhere({ id }: Caller, body: string, ahead: number) {
  return city.atomic(async (call) => {
    const line = { channel: 'plaza', kind: 'msg', body } as const;
    await addLine(call, await playerOf(call, id), line, new Date(call.now.getTime() + 1000 * ahead));
  });
}

test('lines from a server whose clock is ahead stay when others speak', async () => {
  const [anna, ben] = await city.players('@Anna', '@Benn');
  await sayElsewhere(ben, 'Who sells a shop?', 2);
  await say(anna, 'I do');
  city.wait(5 * seconds);
  expect(await messagesFor(anna)).toContain('Who sells a shop?');
});

test('lines from a server whose clock is behind still arrive after later ones', async () => {
  const [anna, ben] = await city.players('@Anna', '@Benn');
  const { id } = await say(anna, 'Who sells a shop?');
  const mark = () => city.atomic((call) => call.one`select latest from signs.talk where part = 'plaza'`);
  const before = await mark();
  await sayElsewhere(ben, 'I do', -2);
  expect(await messagesFor(anna, 'plaza', id)).toContain('I do');
  expect(await mark(), 'open pages ask').not.toEqual(before);
});

test('the fewest AI players are out before dawn, and all of their lines are allowed', () => {
  const about = (time: string) => targetOnlineCount(new Date(`2026-06-01T${time}-04:00`));
  expect([about('20:00'), about('08:00')]).toEqual([18, 6]);
  const talks = [plazaTalks, tradeTalks, helpTalks, ...mapTalks].flat(2);
  expect(talks.filter((line) => faultIn(line))).toEqual([]);
});
