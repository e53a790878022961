import { expect, test } from 'vitest';
import { canStand, MAX_GUESTS, type RoomAct, type RoomKey } from '../../../records/hotel.ts';
import { aiPlayersOf } from '../../city/neighbours/neighbours.ts';
import { beOnline } from '../../city/talk/online.ts';
import { hotelWords } from '../../content/neighbours/notes.ts';
import { type Caller, testCity } from '../../testing/city.ts';

const city = testCity();
const seconds = 1 / 3600;

function go(player: Caller, p_room: RoomKey, [p_x = 0, p_y = 0] = [3, 9], p_act: RoomAct | null = '') {
  return player.empire_room_move({ p_room, p_x, p_y, p_act });
}

function roomState(player: Caller, p_room: RoomKey = 'lobby', p_after = 0) {
  return player.empire_room_state({ p_room, p_after });
}

/** The players of these tests who are in a room. */
async function guestsIn(reader: Caller, room?: RoomKey) {
  const { players } = await roomState(reader, room);
  return players.filter(({ h }) => /^@(Anna|Benn|Cleo)$/.test(h));
}

/** Keeps this many AI players online for the next hours, at any time of the day. */
function sendOut(count: number) {
  return city.atomic(async (call) => {
    await call.all`delete from online`;
    const until = new Date(call.now.getTime() + 1e7);
    for (const neighbour of (await aiPlayersOf(call)).slice(0, count))
      await beOnline(call, neighbour, 0, until);
  });
}

function giveVip({ id }: Caller) {
  return city.atomic((call) => call.all`insert into vips values (${id}, ${new Date(Date.now() + 1e9)})`);
}

test('players in a room see each other come, sit and leave; a blocked one excepted', async () => {
  const [anna, ben, cleo] = await city.players('@Anna', '@Benn', '@Cleo');
  expect(await go(anna, 'lobby')).toMatchObject({ x: 3, y: 9 });
  const second = await go(ben, 'lobby');
  expect([second.x, second.y]).not.toEqual([3, 9]);
  expect(canStand('lobby', second.x, second.y)).toBe(true);
  await go(cleo, 'lobby');
  await go(ben, 'lobby', [3, 5], 'sit');
  expect(await guestsIn(anna)).toMatchObject([
    { h: '@Anna' },
    { h: '@Benn', x: 3, y: 5, a: 'sit' },
    { h: '@Cleo' },
  ]);

  await anna.empire_block_set({ p_handle: '@Benn', p_on: true });
  expect((await guestsIn(anna)).map(({ h }) => h)).toEqual(['@Anna', '@Cleo']);
  await ben.empire_room_leave();
  expect((await guestsIn(cleo)).map(({ h }) => h)).toEqual(['@Anna', '@Cleo']);
});

test('only guests in a room can read and write there', async () => {
  const [anna, ben] = await city.players('@Anna', '@Benn');
  await go(anna, 'lounge');
  const say = (player: Caller, p_body: string) =>
    player.empire_chat_send({ p_channel: 'r_lounge', p_body, p_kind: 'msg' });
  const { id } = await say(anna, 'What a view');
  const words = async (reader: Caller, after = 0) =>
    (await roomState(reader, 'lounge', after)).chat.filter(({ h }) => h === '@Anna').map(({ t }) => t);
  expect(await words(anna)).toEqual(['What a view']);
  expect(await words(anna, id)).toEqual([]);

  await go(ben, 'lobby');
  for (const outsider of [ben, city.guest]) {
    const { players, chat, rooms: counts } = await roomState(outsider, 'lounge');
    expect({ players, chat }).toEqual({ players: [], chat: [] });
    expect(counts.lounge).toBeGreaterThan(0);
  }
  await expect(say(ben, 'Hello?')).rejects.toThrow('bad_channel');
  await expect(ben.empire_chat_list({ p_channel: 'r_lounge', p_after: 0 })).rejects.toThrow('bad_channel');
  city.wait(61 * seconds);
  await go(ben, 'lounge');
  expect(await words(ben)).toEqual([]);
});

test('a seat takes one guest, and blocked tiles none', async () => {
  const [anna, ben] = await city.players('@Anna', '@Benn');
  for (const player of [anna, ben]) await go(player, 'disco');
  await go(anna, 'disco', [0, 7], 'sit');
  await expect(go(ben, 'disco', [0, 7], 'sit')).rejects.toThrow('seat_taken');
  await go(anna, 'disco', [0, 7], null);
  for (const tile of [
    [10, 4],
    [5, 0],
    [12, 3],
    [3, -1],
  ] as [number, number][])
    await expect(go(ben, 'disco', tile)).rejects.toThrow('bad_tile');
  await expect(go(ben, 'hall' as RoomKey)).rejects.toThrow('bad_room');
  await anna.empire_room_leave();
  expect(await go(ben, 'disco', [0, 7], 'sit')).toMatchObject({ x: 0, y: 7 });
});

test('a room holds thirty players, and the suite only VIPs', async () => {
  const [anna, ben] = await city.players('@Anna', '@Benn');
  await expect(go(anna, 'vip')).rejects.toThrow('vip_only');
  expect((await roomState(anna)).vip).toBe(false);
  await giveVip(anna);
  await go(anna, 'vip');
  expect((await roomState(anna)).vip).toBe(true);

  const others = Array.from({ length: MAX_GUESTS - 1 }, (_, number) => `@Other${number}`);
  for (const other of await city.players(...others)) await go(other, 'lobby');
  await go(anna, 'lobby');
  await expect(go(ben, 'lobby')).rejects.toThrow('room_full');
  const { players } = await roomState(anna);
  const tiles = players.map(({ x, y }) => `${x},${y}`);
  expect(new Set(tiles).size).toBe(tiles.length);
  city.wait(61 * seconds);
  await go(ben, 'lobby');
});

test('inactive guests leave after a minute, and can return to their place', async () => {
  const [anna, ben] = await city.players('@Anna', '@Benn');
  await go(anna, 'lobby');
  await go(anna, 'lobby', [4, 8], 'sit');
  city.wait(40 * seconds);
  await go(ben, 'lobby');
  expect(await guestsIn(ben)).toHaveLength(2);
  city.wait(25 * seconds);
  expect(await guestsIn(ben)).toHaveLength(1);
  expect((await roomState(anna)).here).toBe(null);
  expect(await go(anna, 'lobby', [4, 8], null)).toMatchObject({ x: 4, y: 8 });
});

test('entering another room leaves the current one', async () => {
  const [anna] = await city.players('@Anna');
  await go(anna, 'lobby');
  await go(anna, 'disco');
  expect(await roomState(anna, 'lobby')).toMatchObject({ here: 'disco', players: [], chat: [] });
});

test('a player alone at night is greeted, waved at and answered', async () => {
  const [anna] = await city.players('@Anna');
  await sendOut(6);
  await go(anna, 'lobby');
  const { players } = await roomState(anna);
  const neighbours = players.filter(({ h }) => h !== '@Anna');
  expect(neighbours[0]).toMatchObject({ a: 'wave' });
  city.wait(4 * seconds);
  const { chat } = await roomState(anna);
  expect(chat).toMatchObject([{ h: neighbours[0]?.h }]);
  expect(hotelWords).toContain(chat[0]?.t);
  await anna.empire_chat_send({ p_channel: 'r_lobby', p_body: 'What should I build first?', p_kind: 'msg' });
  city.wait(41 * seconds);
  expect(neighbours.map(({ h }) => h)).toContain((await roomState(anna)).chat.at(-1)?.h);

  // AI players can be blocked, too.
  const [{ h: p_handle } = { h: '' }] = neighbours;
  await anna.empire_block_set({ p_handle, p_on: true });
  expect((await roomState(anna)).players.map(({ h }) => h)).not.toContain(p_handle);
});

test("AI players walk around, but never onto a player's tile", async () => {
  const [anna] = await city.players('@Anna');
  await sendOut(12);
  const places = new Set<string>();
  for (let minute = 0; minute < 12; minute++) {
    await go(anna, 'lobby', [3, 4 + (minute % 3)], 'sit');
    const { players } = await roomState(anna);
    const tiles = players.map(({ x, y }) => `${x},${y}`);
    expect(new Set(tiles).size).toBe(tiles.length);
    for (const { h, x, y, a } of players) {
      expect(canStand('lobby', x, y)).toBe(true);
      if (h !== '@Anna') places.add(`${h} ${x},${y} ${a}`);
    }
    city.wait(50 * seconds);
  }
  expect(places.size).toBeGreaterThan(5);
});

test('being with others fills one need, and dancing another', async () => {
  const [anna] = await city.players('@Anna');
  city.wait(20);
  expect(await anna.empire_needs_me()).toMatchObject({ social: 60, fun: 33 });
  await go(anna, 'disco');
  await go(anna, 'disco', [5, 5], 'dance');
  for (let report = 0; report < 12; report++) {
    city.wait(20 * seconds);
    await go(anna, 'disco', [5, 5], null);
  }
  const { social, fun, play_next } = await anna.empire_needs_me();
  expect([social, fun, play_next]).toEqual([85, 58, null]);
  await go(anna, 'disco');
  city.wait(61 * seconds);
  await go(anna, 'disco', [5, 5], null);
  expect(await anna.empire_needs_me()).toMatchObject({ social: 90, fun: 58 });
});
