import { expect, test, vi } from 'vitest';
import { later, openCity } from '../../../map/sync/city-for-tests.ts';

test('on a slow network, sends moves, messages and leaving in their order', async () => {
  const slow = later<object>();
  const place = { x: 1, y: 1 };
  const received: unknown[] = [];
  await openCity({
    player: '@anna',
    answers: {
      empire_room_move({ p_room }: Record<string, unknown>) {
        received.push(p_room);
        return p_room === 'lobby' ? slow.answer : place;
      },
      empire_chat_send: ({ p_channel }: Record<string, unknown>) => ({ id: received.push(p_channel) }),
      empire_room_leave: () => received.push('left'),
    },
  });
  Object.assign(document, { addEventListener() {}, removeEventListener() {} });
  const { followRoom, leaveAfterReports } = await import('./sync.ts');
  const { newGuest } = await import('./guests.ts');
  const events = { say() {}, emote() {}, polled() {}, refused() {}, elsewhere() {} };
  const enter = (room: 'lobby' | 'disco') =>
    followRoom({ room, guests: new Map(), me: newGuest('@anna', place) }, events);
  const lobby = enter('lobby');
  await expect.poll(() => received).toEqual(['lobby']);
  lobby.leave();
  const disco = enter('disco');
  const sending = disco.send('msg', 'hello');
  await new Promise((done) => setTimeout(done));
  expect(received).toEqual(['lobby']);
  slow.send(place);
  await sending;
  expect(received).toEqual(['lobby', 'disco', 'r_disco']);
  disco.leave();
  leaveAfterReports();
  await expect.poll(() => received.slice(3)).toEqual(['left']);
});

test('a message is shown once, even if the room reports it before the response', async () => {
  const slow = later<object>();
  const line = { h: '@anna', t: 'hello', kind: 'msg', mine: true };
  const chat = [{ id: 1, ...line }];
  await openCity({
    player: '@anna',
    answers: {
      empire_room_move: { x: 1, y: 1 },
      empire_room_state: { here: 'lobby', players: [], rooms: {}, chat },
      empire_chat_send: () => slow.answer,
    },
  });
  Object.assign(document, { addEventListener() {}, removeEventListener() {} });
  const { followRoom } = await import('./sync.ts');
  const { newGuest } = await import('./guests.ts');
  const say = vi.fn();
  const events = { say, emote() {}, polled() {}, refused() {}, elsewhere() {} };
  const lobby = followRoom({ room: 'lobby', guests: new Map(), me: newGuest('@anna') }, events);
  const isNews = lobby.send('msg', 'hello');
  await expect.poll(() => say).toHaveBeenCalledOnce();
  slow.send({ id: 1 });
  expect(await isNews).toBe(false);
  lobby.leave();
});

test('a lost request to enter another room is repeated', async () => {
  let moves = 0;
  await openCity({
    player: '@anna',
    answers: {
      empire_room_move() {
        if (!moves++) throw new Error('no network');
        return { x: 1, y: 1 };
      },
      empire_room_state: () => ({ here: moves > 1 ? 'disco' : 'lobby', players: [], rooms: {}, chat: [] }),
    },
  });
  Object.assign(document, { addEventListener() {}, removeEventListener() {} });
  const { followRoom } = await import('./sync.ts');
  const { newGuest } = await import('./guests.ts');
  const [elsewhere, refused, polled] = [vi.fn(), vi.fn(), vi.fn()];
  const events = { say() {}, emote() {}, polled, refused, elsewhere };
  const disco = followRoom({ room: 'disco', guests: new Map(), me: newGuest('@anna') }, events);
  await vi.waitFor(() => expect(polled.mock.calls.length).toBeGreaterThan(1), 10_000);
  expect(moves).toBeGreaterThan(1);
  for (const end of [elsewhere, refused]) expect(end).not.toHaveBeenCalled();
  disco.leave();
});
