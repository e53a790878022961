import { canStand, DOOR, type RoomAct, type RoomKey, seatAt } from '../../../../records/hotel.ts';
import type { NameStyle } from '../../../../records/players/name-styles.ts';
import { AHEAD, type Plan, pathBetween, type Tile } from '../../indoors/path.ts';
import { seatOf, type Walker, walkTo } from '../../indoors/walking.ts';

export interface Guest extends Walker {
  h: string;
  a: RoomAct;
  /** When the act began. Tells repeated waves apart. */
  aa: string;
  /** When the guest and the current act first appeared on this page, by `performance.now()`. */
  cameAt: number;
  since: number;
  s: NameStyle;
  lv: number;
}

const WAVE = 4000;

export function planOf(room: RoomKey): Plan {
  return { canStand: (x, y) => canStand(room, x, y), seatAt: (x, y) => seatAt(room, x, y) };
}

export function newGuest(h: string, { x, y }: Tile = { x: DOOR.i, y: DOOR.j }): Guest {
  const walker: Walker = { x, y, to: { x, y }, route: [], front: 'px', walked: 0 };
  return { ...walker, h, a: '', aa: '', cameAt: performance.now(), since: 0, s: {}, lv: 0 };
}

/** Walks a guest to a tile. Goes straight there if no path exists, as the server has seen the guest there. */
export function moveGuest(room: RoomKey, guest: Guest, { x, y }: Tile) {
  if (!walkTo(planOf(room), guest, { x, y })) Object.assign(guest, { to: { x, y }, route: [{ x, y }] });
}

/** Moves a guest from a seat to the floor beside it, as guests can't dance on seats. */
export function standUp(room: RoomKey, guest: Guest) {
  const { x, y } = guest.to;
  const front = seatAt(room, x, y);
  if (!front) return;
  const [ahead, across] = AHEAD[front];
  const candidates = [
    { x: x + ahead, y: y + across },
    { x: x + across, y: y + ahead },
    { x: x - across, y: y - ahead },
    { x: x + 2 * across, y: y + 2 * ahead },
    { x: x - 2 * across, y: y - 2 * ahead },
  ];
  const plan = planOf(room);
  const floor = candidates.find((tile) => !seatAt(room, tile.x, tile.y) && pathBetween(plan, guest.to, tile));
  if (floor) walkTo(plan, guest, floor);
}

export function isWaving({ a, since }: Guest, now: number) {
  return a === 'wave' && now - since < WAVE;
}

export function isDancing(room: RoomKey, guest: Guest) {
  return guest.a === 'dance' && !guest.route.length && !seatOf(planOf(room), guest);
}
