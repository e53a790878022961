/** The hotel's rooms and their guests. */
import { dayOf } from '../../../records/day.ts';
import { canStand, isRoom, ROOM_ACTS, ROOMS, type RoomKey } from '../../../records/hotel.ts';
import type { RoomState } from '../../../records/players/hotel-guests.ts';
import { done, recordAction } from '../../city/earning/doings.ts';
import { fillNeed } from '../../city/needs.ts';
import { greet, hotelNeighbours, withNeighbours } from '../../city/neighbours/out-and-about/in-hotel.ts';
import {
  countGuests,
  enterRoom,
  type HotelGuest,
  hotelGuests,
  moveInRoom,
  roomWith,
} from '../../city/talk/hotel-guests.ts';
import { aMinuteAgo, linesAfter } from '../../city/talk/lines.ts';
import { vipUntil } from '../../city/vips.ts';
import {
  amount,
  type Call,
  int,
  need,
  oneOf,
  optional,
  type Player,
  type Reading,
  reads,
  talk,
  text,
} from '../../define.ts';

/** How long a wave is shown, in milliseconds. */
const WAVE_MS = 6000;

export const empire_room_state = reads(
  { p_room: text, p_after: amount },
  async (call, { p_room: room, p_after }): Promise<RoomState> => {
    need(isRoom(room), 'bad_room');
    const me = await call.signedInPlayer();
    const guests = await hotelGuests(call, room, me);
    const isInside = guests.some(({ player }) => player === me?.id);
    const aiPlayers = await hotelNeighbours(call, me);
    const all = isInside ? [...guests, ...withNeighbours(call, room, aiPlayers, guests)] : [];
    return {
      rooms: count(await countGuests(call), [...aiPlayers.values()]),
      here: isInside ? room : me ? await roomWith(call, me) : null,
      players: all.filter(({ isBlocked }) => !isBlocked).map((guest) => asGuest(call, guest, me)),
      chat: isInside ? await linesAfter(call, `r_${room}`, p_after || aMinuteAgo(call), me) : [],
      vip: Boolean(me && (await vipUntil(call, me))),
    };
  },
);

function count(players: Map<RoomKey, number>, aiPlayers: RoomKey[]) {
  const rooms = Object.keys(ROOMS) as RoomKey[];
  const counts = rooms.map((key) => [
    key,
    (players.get(key) ?? 0) + aiPlayers.filter((room) => room === key).length,
  ]);
  return Object.fromEntries(counts) as RoomState['rooms'];
}

function asGuest({ now }: Reading, { player, h, x, y, a, aa, s, lv }: HotelGuest, reader?: Player) {
  const isOver = a === 'wave' && now.getTime() - aa.getTime() > WAVE_MS;
  return { h, x, y, a: isOver ? '' : a, aa: aa.toISOString(), s, lv, mine: player === reader?.id };
}

/** Moves the player, or lets them in first, and sets what they do. Returns the tile that they get. */
export const empire_room_move = talk(
  { p_room: text, p_x: int, p_y: int, p_act: optional(oneOf(...ROOM_ACTS)) },
  async (call, { p_room: room, p_x: x, p_y: y, p_act }) => {
    const me = await call.me();
    need(isRoom(room), 'bad_room');
    need(canStand(room, x, y), 'bad_tile');
    const isInside = (await roomWith(call, me)) === room;
    const place = isInside
      ? await moveInRoom(call, me, { room, x, y }, p_act)
      : await enterRoom(call, me, { room, x, y });
    if (!isInside) {
      await recordWalk(call, me);
      await greet(call, room, me);
    }
    await fillNeed(call, me, 'meet');
    if (room === 'disco' && place.act === 'dance') await fillNeed(call, me, 'dance');
    return place;
  },
);

export const empire_room_leave = talk({}, async (call) => {
  const me = await call.me();
  await call.all`delete from hotel_guests where player = ${me.id}`;
  return true;
});

/** Only the first walk of a day counts towards goals. */
async function recordWalk(call: Call, me: Player) {
  const today = await done(call, [me.id], ['walkInHotel'], dayOf(call.now));
  if (!today.size) await recordAction(call, me, 'walkInHotel');
}
