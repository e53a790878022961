/** The rooms of the KORL Hotel. The page draws them, and the server checks every step against them. */
import type { Front } from './fronts.ts';

/** Tiles per side of a room. i runs along the back wall, j along the left wall. */
export const ROOM_SIDE = 12;
export const DOOR = { i: 0, j: 9 };
/** The tile that arriving guests go to first. */
export const ENTRY_TILE = { i: 3, j: 9 };
export const MAX_GUESTS = 30;

/** Width along the wall, and depth, in tiles. */
const SIZES = {
  fu_aquarium: [2, 1],
  fu_armchair: [1, 1],
  fu_bar: [2, 1],
  fu_bookshelf: [1, 1],
  fu_bullgold: [1, 1],
  fu_chair: [1, 1],
  fu_coffeetbl: [1, 1],
  fu_desk: [2, 1],
  fu_gamingpc: [1, 1],
  fu_jacuzzi: [2, 2],
  fu_lamp: [1, 1],
  fu_piano: [2, 1],
  fu_plant: [1, 1],
  fu_rug: [3, 3],
  fu_sofa: [3, 1],
  fu_tv: [2, 1],
  ho_desk: [4, 1],
  ho_dj: [4, 1],
  ho_fountain: [2, 2],
  ho_pool: [4, 4],
  ho_speaker: [1, 1],
} as const;
type PieceCode = keyof typeof SIZES;

const SEATS: readonly PieceCode[] = ['fu_sofa', 'fu_armchair', 'fu_chair'];

export interface Piece {
  code: PieceCode;
  front: Front;
  /** The footprint. (i, j) is the corner closest to both walls. */
  i: number;
  j: number;
  w: number;
  d: number;
}

export interface Room {
  /** The name. */
  n: string;
  /** The icon. */
  i: string;
  about: string;
  vip?: true;
  /** The dance floor: its corner and its size. */
  dance?: readonly [i: number, j: number, w: number, d: number];
  /** The furniture. */
  f: readonly Piece[];
}

function furniture(...rows: [code: PieceCode, front: Front, i: number, j: number][]): Piece[] {
  return rows.map(([code, front, i, j]) => {
    const [along, away] = SIZES[code];
    const [w, d] = front === 'pz' || front === 'nz' ? [along, away] : [away, along];
    return { code, front, i, j, w, d };
  });
}

export const ROOMS = {
  lobby: {
    n: 'Lobby',
    i: '🏨',
    about: 'Meet everyone here first',
    f: furniture(
      ['fu_rug', 'px', 4, 4],
      ['ho_desk', 'pz', 4, 0],
      ['fu_plant', 'px', 0, 0],
      ['fu_plant', 'pz', 11, 0],
      ['fu_lamp', 'pz', 9, 0],
      ['fu_lamp', 'pz', 3, 0],
      ['fu_aquarium', 'px', 0, 2],
      ['fu_bookshelf', 'px', 0, 5],
      ['fu_sofa', 'px', 3, 4],
      ['fu_sofa', 'nx', 7, 4],
      ['fu_coffeetbl', 'px', 5, 5],
      ['fu_armchair', 'nz', 4, 8],
      ['fu_armchair', 'nz', 6, 8],
      ['fu_bullgold', 'px', 9, 6],
      ['ho_fountain', 'pz', 10, 10],
      ['fu_plant', 'px', 0, 11],
      ['fu_plant', 'nx', 11, 7],
    ),
  },
  trade: {
    n: 'Trading Floor',
    i: '💱',
    about: 'Talk deals, find buyers and sellers',
    f: furniture(
      ['fu_tv', 'pz', 2, 0],
      ['fu_tv', 'pz', 5, 0],
      ['fu_tv', 'pz', 8, 0],
      ['fu_desk', 'pz', 2, 3],
      ['fu_desk', 'pz', 6, 3],
      ['fu_desk', 'pz', 2, 6],
      ['fu_desk', 'pz', 6, 6],
      ['fu_chair', 'nz', 2, 4],
      ['fu_chair', 'nz', 3, 4],
      ['fu_chair', 'nz', 6, 4],
      ['fu_chair', 'nz', 7, 4],
      ['fu_chair', 'nz', 2, 7],
      ['fu_chair', 'nz', 3, 7],
      ['fu_chair', 'nz', 6, 7],
      ['fu_chair', 'nz', 7, 7],
      ['fu_bullgold', 'px', 10, 4],
      ['fu_gamingpc', 'px', 0, 2],
      ['fu_gamingpc', 'px', 0, 4],
      ['fu_plant', 'pz', 11, 0],
      ['fu_plant', 'nx', 11, 11],
      ['fu_plant', 'px', 0, 0],
    ),
  },
  lounge: {
    n: 'Rooftop Lounge',
    i: '🍸',
    about: 'Drinks with a view over the city',
    f: furniture(
      ['fu_bar', 'px', 0, 2],
      ['fu_plant', 'px', 0, 5],
      ['ho_pool', 'pz', 6, 4],
      ['fu_jacuzzi', 'px', 10, 9],
      ['fu_armchair', 'px', 5, 9],
      ['fu_armchair', 'nx', 7, 9],
      ['fu_coffeetbl', 'px', 6, 9],
      ['fu_sofa', 'px', 2, 7],
      ['fu_coffeetbl', 'px', 3, 7],
      ['fu_plant', 'pz', 11, 0],
      ['fu_lamp', 'pz', 3, 0],
      ['fu_lamp', 'pz', 8, 0],
      ['fu_plant', 'px', 0, 11],
    ),
  },
  disco: {
    n: 'Neon Club',
    i: '🪩',
    about: 'Dance floor, DJ and neon lights',
    dance: [3, 3, 6, 6],
    f: furniture(
      ['ho_dj', 'pz', 4, 0],
      ['fu_tv', 'pz', 1, 0],
      ['fu_tv', 'pz', 9, 0],
      ['ho_speaker', 'pz', 0, 0],
      ['ho_speaker', 'pz', 11, 0],
      ['fu_bar', 'px', 0, 3],
      ['fu_sofa', 'nx', 11, 4],
      ['fu_coffeetbl', 'px', 10, 4],
      ['fu_armchair', 'px', 0, 7],
      ['fu_plant', 'nx', 11, 11],
    ),
  },
  vip: {
    n: 'VIP Suite',
    i: '👑',
    about: 'Only for Zera Rizo VIP members',
    vip: true,
    f: furniture(
      ['fu_sofa', 'px', 1, 3],
      ['fu_sofa', 'nx', 10, 3],
      ['fu_coffeetbl', 'px', 2, 3],
      ['fu_piano', 'pz', 8, 0],
      ['fu_aquarium', 'pz', 2, 0],
      ['fu_bullgold', 'pz', 5, 0],
      ['fu_plant', 'px', 0, 0],
      ['fu_plant', 'pz', 11, 0],
      ['fu_lamp', 'px', 0, 8],
      ['fu_lamp', 'nx', 11, 8],
      ['fu_jacuzzi', 'px', 9, 9],
      ['fu_bookshelf', 'px', 0, 6],
    ),
  },
} satisfies Record<string, Room>;

export type RoomKey = keyof typeof ROOMS;

export function isRoom(key: string): key is RoomKey {
  return Object.hasOwn(ROOMS, key);
}

/** Blocked by a piece, a seat that faces this way, or free. */
type Tile = 'blocked' | Front | undefined;

const plans = new Map<RoomKey, Map<string, Tile>>();

function planOf(key: RoomKey) {
  const cached = plans.get(key);
  if (cached) return cached;
  const plan = new Map<string, Tile>();
  for (const { code, front, i, j, w, d } of ROOMS[key].f) {
    if (code === 'fu_rug') continue;
    const tile = SEATS.includes(code) ? front : 'blocked';
    for (let along = i; along < i + w; along++)
      for (let away = j; away < j + d; away++) plan.set(`${along},${away}`, tile);
  }
  plans.set(key, plan);
  return plan;
}

export function canStand(room: RoomKey, i: number, j: number) {
  const isInside = i >= 0 && j >= 0 && i < ROOM_SIDE && j < ROOM_SIDE;
  return isInside && planOf(room).get(`${i},${j}`) !== 'blocked';
}

/** The direction that a seat on this tile faces, if there is one. */
export function seatAt(room: RoomKey, i: number, j: number) {
  const tile = planOf(room).get(`${i},${j}`);
  return tile === 'blocked' ? undefined : tile;
}

export const ROOM_ACTS = ['', 'sit', 'wave', 'dance'] as const;
export type RoomAct = (typeof ROOM_ACTS)[number];
