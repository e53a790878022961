/** AI players in the hotel, so that players aren't alone. Their places are computed from the time, never stored. */
import {
  canStand,
  ENTRY_TILE,
  ROOM_SIDE,
  ROOMS,
  type Room,
  type RoomKey,
  seatAt,
} from '../../../../records/hotel.ts';
import { type ChatChannel, mapOf, roomOf } from '../../../../records/players/chat.ts';
import { hotelWords } from '../../../content/neighbours/notes.ts';
import type { Call, Player, Reading } from '../../../define.ts';
import { diceOf, pick, seededDice } from '../../founding/dice.ts';
import { hasBlocked } from '../../players/contacts.ts';
import { keyOf } from '../../plots/ground.ts';
import type { HotelGuest } from '../../talk/hotel-guests.ts';
import { addLine } from '../../talk/lines.ts';
import { aiPlayersOnline } from './out-and-about.ts';

/** Rooms that always have an AI player. The first ones have priority. */
const HOSTED_ROOMS: RoomKey[] = ['lobby', 'disco', 'lounge', 'trade'];
/** The fraction of all other AI players online who are in the hotel, too. */
const HOTEL_SHARE = 0.4;
/** Seconds on one tile. */
const TILE_SECONDS = { least: 25, most: 80 };
/** Milliseconds that they wave at a new guest. */
const WAVE_MS = 6000;
/** Seconds until they greet a new guest, unless anyone has spoken during the pause before. */
const GREETING = { after: 2.5, pause: 60 };

type Tile = { x: number; y: number };

/** A number from 0 to 1 that is always the same for the same words. */
function seededNumber(...words: (string | number)[]) {
  let seed = 7;
  for (const letter of words.join()) seed = (31 * seed + letter.charCodeAt(0)) | 0;
  return seededDice(seed)();
}

/** If one AI player comes or goes, almost all others stay where they are. */
function assignRooms<Neighbour extends Player>(about: Neighbour[]) {
  const left = new Set(about);
  const rooms = new Map<Neighbour, RoomKey>();
  for (const room of HOSTED_ROOMS) {
    const [host] = [...left].sort((one, other) => seededNumber(other.id, room) - seededNumber(one.id, room));
    if (!host) break;
    left.delete(host);
    rooms.set(host, room);
  }
  for (const aiPlayer of left) {
    const chance = seededNumber(aiPlayer.id);
    if (chance < HOTEL_SHARE)
      rooms.set(aiPlayer, HOSTED_ROOMS[Math.floor((chance / HOTEL_SHARE) * HOSTED_ROOMS.length)] ?? 'lobby');
  }
  return rooms;
}

/** AI players prefer seats, the dance floor, or anywhere but the door. */
function tilesOf(key: RoomKey, mood: number): Tile[] {
  const { dance }: Room = ROOMS[key];
  const tiles = Array.from({ length: ROOM_SIDE * ROOM_SIDE }, (_, at) => ({
    x: at % ROOM_SIDE,
    y: Math.floor(at / ROOM_SIDE),
  }));
  return tiles.filter(({ x, y }) => {
    if (!canStand(key, x, y)) return false;
    if (dance && mood < 0.7) return isDancing(key, { x, y });
    const isSeat = Boolean(seatAt(key, x, y));
    return mood < 0.5 ? isSeat : !isSeat && (x > ENTRY_TILE.i + 1 || y < ENTRY_TILE.j - 2);
  });
}

function isDancing(key: RoomKey, { x, y }: Tile) {
  const { dance }: Room = ROOMS[key];
  if (!dance) return false;
  const [i, j, w, d] = dance;
  return x >= i && y >= j && x < i + w && y < j + d;
}

/** Leaves out AI players whom the reader has blocked. */
export async function hotelNeighbours(call: Reading, reader?: Player) {
  const rooms = assignRooms(await aiPlayersOnline(call));
  const blocked = await call.all<{
    id: string;
  }>`select blocked as id from blocks where player = ${reader?.id}`;
  for (const aiPlayer of rooms.keys())
    if (blocked.some(({ id }) => id === aiPlayer.id)) rooms.delete(aiPlayer);
  return rooms;
}

/** AI players make room for players. */
export function withNeighbours(
  { now }: Reading,
  room: RoomKey,
  aiPlayers: Awaited<ReturnType<typeof hotelNeighbours>>,
  guests: HotelGuest[],
): HotelGuest[] {
  const taken = new Set(guests.map(keyOf));
  const latest = Math.max(0, ...guests.map(({ came }) => came.getTime()));
  const isWaving = now.getTime() - latest < WAVE_MS;
  return [...aiPlayers].flatMap(([{ id, handle, level, style }, currentRoom]) => {
    if (currentRoom !== room) return [];
    const stay = TILE_SECONDS.least + (TILE_SECONDS.most - TILE_SECONDS.least) * seededNumber(id, 'stay');
    const period = Math.floor(now.getTime() / 1000 / stay + seededNumber(id, 'turn'));
    const tiles = tilesOf(room, seededNumber(id, period));
    const first = Math.floor(seededNumber(id, period, room) * tiles.length);
    const tile = [...tiles.slice(first), ...tiles.slice(0, first)].find((each) => !taken.has(keyOf(each)));
    if (!tile) return [];
    taken.add(keyOf(tile));
    const usual = seatAt(room, tile.x, tile.y) ? 'sit' : isDancing(room, tile) ? 'dance' : '';
    return {
      ...tile,
      player: id,
      h: handle,
      a: isWaving ? 'wave' : usual,
      aa: new Date(isWaving ? latest : 0),
      came: new Date(0),
      s: style,
      lv: level,
      isBlocked: false,
    };
  });
}

/** AI players who can read a channel. */
export async function neighboursAt(call: Reading, channel: ChatChannel): Promise<Player[]> {
  const room = roomOf(channel);
  if (!room) return aiPlayersOnline(call, mapOf(channel));
  return [...(await hotelNeighbours(call))].flatMap(([neighbour, currentRoom]) =>
    currentRoom === room ? neighbour : [],
  );
}

export async function greet(call: Call, room: RoomKey, player: Player) {
  const channel = `r_${room}` as const;
  const pause = new Date(call.now.getTime() - 1000 * GREETING.pause);
  const recent = await call.all<{ body: string; at: Date }>`select body, at from chat_lines
    where channel = ${channel} and kind = 'msg' order by id desc limit 4`;
  if (recent.some(({ at }) => at > pause)) return;
  const dice = diceOf(call);
  const fresh = hotelWords.filter((line) => !recent.some(({ body }) => body === line));
  for (const aiPlayer of await neighboursAt(call, channel)) {
    if (await hasBlocked(call, player, aiPlayer)) continue;
    const soon = new Date(call.now.getTime() + 1000 * GREETING.after);
    await addLine(call, aiPlayer, { channel, kind: 'msg', body: pick(fresh, dice) }, soon);
    return;
  }
}
