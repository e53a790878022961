import { DOOR, type Front, type RoomAct, type RoomKey, seatAt } from '../../../../records/hotel.ts';
import type { NameStyle } from '../../../../records/players/name-styles.ts';
import { AHEAD, pathBetween, type Tile } from './path.ts';

/** Somebody in the room on screen. */
export interface Guest {
  h: string;
  /** Where they are on their way, in tiles. */
  x: number;
  y: number;
  to: Tile;
  route: Tile[];
  front: Front;
  /** In tiles: it moves their feet. */
  walked: number;
  a: RoomAct;
  /** Tells one wave from the next. */
  aa: string;
  /** When the act was first seen here, on the page's own clock. */
  since: number;
  s: NameStyle;
  lv: number;
}

/** Tiles a second. */
const PACE = 2.8;
const WAVE = 4000;

export function newGuest(h: string, { x, y }: Tile = { x: DOOR.i, y: DOOR.j }): Guest {
  const to = { x, y };
  return { h, x, y, to, route: [], front: 'px', walked: 0, a: '', aa: '', since: 0, s: {}, lv: 0 };
}

/** Sends somebody to a tile; false when there is no way, which only stops the player. */
export function walkTo(room: RoomKey, guest: Guest, to: Tile, isMe = false) {
  const from = { x: Math.round(guest.x), y: Math.round(guest.y) };
  const route = pathBetween(room, from, to);
  if (!route && isMe) return false;
  guest.to = { x: to.x, y: to.y };
  guest.route = route ?? [guest.to];
  return true;
}

/** Nobody dances on a seat. */
export function standUp(room: RoomKey, guest: Guest) {
  const { x, y } = guest.to;
  const front = seatAt(room, x, y);
  if (!front) return;
  const [ahead, across] = AHEAD[front];
  const beside = [
    { x: x + ahead, y: y + across },
    { x: x + across, y: y + ahead },
    { x: x - across, y: y - ahead },
    { x: x + 2 * across, y: y + 2 * ahead },
    { x: x - 2 * across, y: y - 2 * ahead },
  ];
  const floor = beside.find((tile) => !seatAt(room, tile.x, tile.y) && pathBetween(room, guest.to, tile));
  if (floor) walkTo(room, guest, floor);
}

/** Moves somebody on for some seconds. */
export function walk(room: RoomKey, guest: Guest, seconds: number) {
  let left = PACE * seconds;
  for (let next = guest.route[0]; next && left > 0; next = guest.route[0]) {
    const [x, y] = [next.x - guest.x, next.y - guest.y];
    const distance = Math.hypot(x, y);
    if (distance > 0.01)
      guest.front = Math.abs(x) > Math.abs(y) ? (x > 0 ? 'px' : 'nx') : y > 0 ? 'pz' : 'nz';
    const step = Math.min(left, distance);
    guest.walked += step;
    left -= step;
    if (step < distance) {
      guest.x += (x / distance) * step;
      guest.y += (y / distance) * step;
      return;
    }
    Object.assign(guest, { x: next.x, y: next.y });
    guest.route.shift();
  }
  const seat = !guest.route.length && seatOf(room, guest);
  if (seat) guest.front = seat;
}

/** Where somebody looks who sits; nothing for whoever is on their feet. */
export function seatOf(room: RoomKey, { to, route }: Guest) {
  return route.length ? undefined : seatAt(room, to.x, to.y);
}

export function isWaving({ a, since }: Guest, now: number) {
  return a === 'wave' && now - since < WAVE;
}

export function isDancing(room: RoomKey, guest: Guest) {
  return guest.a === 'dance' && !guest.route.length && !seatOf(room, guest);
}
