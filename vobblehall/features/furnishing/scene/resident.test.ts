/*
 * Tests walking and using furniture with the real room state and small made-up catalogue sizes.
 * Each test builds a room, gives the player a goal with `roomWalk`, and lets `arrive` run `live`
 * until the walk is over, since `roomWalk` itself only sets the route.
 */
import { expect, test } from 'vitest';
import type { FurnitureRow } from '../../../../records/furnishing/furniture.ts';
import { newRoom, type RoomState, type StandingPiece } from '../room.ts';
import { live, newResident, type Resident, roomWalk } from './resident.ts';

const sizes: Record<string, [w: number, d: number]> = { sofa: [1, 3], dining: [2, 2], bookshelf: [1, 1] };
const rows = Object.entries(sizes).map(([code, [w, d]]) => [code, { code, w, d } as FurnitureRow] as const);

function roomWith(...items: [code: string, gx: number, gy: number, r?: number][]): RoomState {
  // Ids are the positions in the argument list, so they are unique within a room.
  const placed = items.map(([code, gx, gy, r = 0], id): StandingPiece => ({ id, code, gx, gy, r }));
  // `item` sets the room's size through `homeN`. One test walks to (4, 4), so it needs at least
  // five cells a side.
  const view = { mine: true, item: 'cabin', owner: '@anna', items: placed, art: [], objs: [], saved: 0 };
  return newRoom(
    { x: 0, y: 0 },
    { ...view, home: 1, wall: '#ffffff', floor: 'wood', sells: true },
    new Map(rows),
    [],
  );
}

/** Moves the player until they have arrived, and returns the cells on their way. */
function arrive(room: RoomState, me: Resident) {
  const cells = new Set<string>();
  // Runs a fixed 400 steps, about 13 seconds of walking, and doesn't stop on arrival. A longer
  // walk would end unfinished.
  for (let frame = 0; frame < 400; frame++) {
    live(room, me, 1 / 30);
    cells.add(`${Math.round(me.x)},${Math.round(me.y)}`);
  }
  return cells;
}

test('a player walks around the table, and sits in the middle of the sofa as it looks', () => {
  const room = roomWith(['sofa', 0, 1], ['dining', 2, 1], ['bookshelf', 2, 3]);
  const [sofa] = room.items;
  const me = newResident('@anna', room);
  // With a piece given, `roomWalk` ignores the cell, so `me.to` only fills the argument.
  expect(roomWalk(room, me, me.to, sofa)).toBe(true);
  const cells = arrive(room, me);
  // The sofa covers (0, 1) to (0, 3), so its middle is `y` = 1 + 3 / 2 - 0.5 = 2.
  expect(me).toMatchObject({ x: 0, y: 2, front: 'px', on: sofa });
  for (const cell of ['2,1', '3,1', '2,2', '3,2', '2,3']) expect(cells).not.toContain(cell);
});

test("players leave the table where they came from, and can't go to unreachable places", () => {
  const room = roomWith(['dining', 1, 1], ['bookshelf', 0, 3], ['bookshelf', 1, 4]);
  const [dining] = room.items;
  const me = newResident('@anna', room);
  roomWalk(room, me, me.to, dining);
  arrive(room, me);
  expect(me.place).toBeDefined();
  // The bookshelves at (0, 3) and (1, 4) close off the corner cell. The failed walk has to leave
  // the player at the table, with `on` unchanged.
  expect(roomWalk(room, me, { x: 0, y: 4 })).toBe(false);
  expect(me.on).toBe(dining);
  expect(roomWalk(room, me, { x: 4, y: 4 })).toBe(true);
  arrive(room, me);
  expect(me).toMatchObject({ x: 4, y: 4, on: undefined });
});

test('a player gets up when the sofa is removed, and steps aside for furniture', () => {
  const room = roomWith(['sofa', 0, 1]);
  const me = newResident('@anna', room);
  roomWalk(room, me, me.to, room.items[0]);
  arrive(room, me);
  // The new array lacks the sofa, and the bookshelf stands on the player's cell, so both reasons
  // for `live` to make them stand up apply at once.
  room.items = [{ id: 9, code: 'bookshelf', gx: 0, gy: 2, r: 0 }];
  arrive(room, me);
  expect(me.on).toBeUndefined();
  expect([me.x, me.y]).not.toEqual([0, 2]);
});
