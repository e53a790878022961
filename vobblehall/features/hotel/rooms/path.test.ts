import { expect, test } from 'vitest';
import { canStand, ENTRY_TILE, ROOM_SIDE, ROOMS, type RoomKey, seatAt } from '../../../../records/hotel.ts';
import { pathBetween } from '../../indoors/path.ts';
import { planOf } from './guests.ts';

const door = { x: ENTRY_TILE.i, y: ENTRY_TILE.j };

test('from the door, every seat and every free tile of each room can be reached', () => {
  const unreached = (Object.keys(ROOMS) as RoomKey[]).flatMap((room) =>
    Array.from({ length: ROOM_SIDE * ROOM_SIDE }, (_, at) => ({
      x: at % ROOM_SIDE,
      y: Math.floor(at / ROOM_SIDE),
    }))
      .filter(({ x, y }) => canStand(room, x, y) && !pathBetween(planOf(room), door, { x, y }))
      .map(({ x, y }) => `${room} ${x},${y}`),
  );
  expect(unreached).toEqual([]);
});

test("the path leads around furniture, corners, other seats and the back of the player's own seat", () => {
  const path = pathBetween(planOf('lobby'), { x: 2, y: 5 }, { x: 3, y: 5 }) ?? [];
  expect(path.at(-1)).toEqual({ x: 3, y: 5 });
  expect(path.at(-2)?.x).toBe(4);
  expect(path.slice(0, -1).filter(({ x, y }) => seatAt('lobby', x, y))).toEqual([]);
  expect(pathBetween(planOf('lobby'), door, { x: 10, y: 10 })).toBeUndefined();
  expect(pathBetween(planOf('lobby'), door, { x: 12, y: 0 })).toBeUndefined();
  expect(pathBetween(planOf('lobby'), door, door)).toEqual([]);
});
