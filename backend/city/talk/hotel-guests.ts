import {
  canStand,
  MAX_GUESTS,
  ROOM_SIDE,
  type RoomAct,
  type RoomKey,
  seatAt,
} from '../../../records/hotel.ts';
import type { NameStyle } from '../../../records/players/name-styles.ts';
import { type Call, need, type Player, type Reading } from '../../define.ts';
import { empireOf } from '../empire.ts';
import { keyOf } from '../plots/ground.ts';
import { vipUntil } from '../vips.ts';
import { nameStyle } from './name-style.ts';

/** Pages report at least every 35 seconds. */
const IDLE_TIMEOUT_MS = 60_000;

interface RoomPosition {
  room: RoomKey;
  x: number;
  y: number;
}

export interface HotelGuest {
  player: string;
  h: string;
  x: number;
  y: number;
  a: RoomAct;
  aa: Date;
  came: Date;
  s: NameStyle;
  lv: number;
  /** The reader has blocked this player. */
  isBlocked: boolean;
}

function presentSince({ now }: Reading) {
  return new Date(now.getTime() - IDLE_TIMEOUT_MS);
}

export function hotelGuests(call: Reading, room: RoomKey, reader?: Player) {
  return call.all<HotelGuest>`select player, handle as h, x, y, act as a, acted_at as aa, came_at as came,
      style as s, level as lv,
      player in (select blocked from blocks where blocks.player = ${reader?.id}) as "isBlocked"
    from hotel_guests join players on id = player
    where room = ${room} and seen_at > ${presentSince(call)} order by came_at, player`;
}

/** Empty rooms are missing. */
export async function countGuests(call: Reading) {
  const rooms = await call.all<{ room: RoomKey; count: number }>`select room, count(*) from hotel_guests
    where seen_at > ${presentSince(call)} group by room`;
  return new Map(rooms.map(({ room, count }) => [room, count]));
}

export async function roomWith(call: Reading, player: Player) {
  const guest = await call.one<RoomPosition>`select room from hotel_guests
    where player = ${player.id} and seen_at > ${presentSince(call)}`;
  return guest?.room ?? null;
}

/** Without `act`, the guest keeps doing what they did. */
export async function moveInRoom(
  call: Call,
  { id }: Player,
  { room, x, y }: RoomPosition,
  act: RoomAct | null,
) {
  const isTaken =
    seatAt(room, x, y) &&
    (await call.one`select player from hotel_guests
      where room = ${room} and x = ${x} and y = ${y} and player <> ${id} and seen_at > ${presentSince(call)}`);
  need(!isTaken, 'seat_taken');
  const guest = await call.one<{ act: RoomAct }>`update hotel_guests
    set x = ${x}, y = ${y}, act = coalesce(${act}, act), seen_at = ${call.now},
      acted_at = case when ${act}::text is null then acted_at else ${call.now} end
    where player = ${id} returning act`;
  return { x, y, act: guest?.act ?? '' };
}

/** Moves the player as close to the tile as possible. */
export async function enterRoom(call: Call, player: Player, { room, x, y }: RoomPosition) {
  if (room === 'vip') need(await vipUntil(call, player), 'vip_only');
  const guests = (await hotelGuests(call, room)).filter((guest) => guest.player !== player.id);
  need(guests.length < MAX_GUESTS, 'room_full');
  const place = nearest(room, { x, y }, new Set(guests.map(keyOf)));
  const { level } = await empireOf(call, player);
  await call.all`delete from hotel_guests where player = ${player.id}`;
  await call.all`insert into hotel_guests (player, room, x, y, act, acted_at, came_at, seen_at, level, style)
    values (${player.id}, ${room}, ${place.x}, ${place.y}, '', ${call.now}, ${call.now}, ${call.now}, ${level},
      ${await nameStyle(call, player)})`;
  return { ...place, act: '' as RoomAct };
}

/** The requested tile, or the nearest free one that isn't a seat. */
function nearest(room: RoomKey, requested: { x: number; y: number }, taken: Set<string>) {
  const tiles = Array.from({ length: ROOM_SIDE * ROOM_SIDE }, (_, at) => ({
    x: at % ROOM_SIDE,
    y: Math.floor(at / ROOM_SIDE),
  }));
  const free = tiles.filter(
    (tile) =>
      canStand(room, tile.x, tile.y) &&
      !taken.has(keyOf(tile)) &&
      (keyOf(tile) === keyOf(requested) || !seatAt(room, tile.x, tile.y)),
  );
  const distance = ({ x, y }: { x: number; y: number }) => (x - requested.x) ** 2 + (y - requested.y) ** 2;
  return free.reduce((best, tile) => (distance(tile) < distance(best) ? tile : best));
}
