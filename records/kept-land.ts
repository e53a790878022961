import { SPOTS } from './meeting-points.ts';
import { plotKey } from './plots.ts';

/** Where the villas on the shore of Zare Vurez stand. */
export const SEA_VILLAS: [x: number, y: number][] = [
  [128, 116],
  [126, 121],
  [119, 126],
  [113, 125],
  [104, 124],
  [104, 117],
  [108, 109],
  [112, 104],
  [119, 103],
  [124, 111],
];

/** The tower of the KORL Hotel. */
export const HOTEL = { item: 'korlhotel', x: 43, y: 35 };

const MARKET = { x: 35, y: 19 };

const [near, far] = [placesAround(2), placesAround(3)];

/**
 * Where agents sell what they make, around Market Square: the nearest to it first. The Trade House stands on the last plot of
 * the outer ring, and hides the one behind it, which is taken when no other is left.
 */
export const STALLS = [...near.slice(0, -1), ...far.slice(0, -1), ...near.slice(-1)];

/** Every second plot on a ring around the square, from back to front. */
function placesAround(ring: number) {
  const line = Array.from({ length: 2 * ring + 1 }, (_, index) => index - ring);
  return line
    .flatMap((dx) => line.map((dy) => [dx, dy] as const))
    .filter(([dx, dy]) => Math.max(Math.abs(dx), Math.abs(dy)) === ring && (dx + dy) % 2 === 0)
    .sort(([dx, dy], [otherX, otherY]) => dx + dy - otherX - otherY)
    .map(([dx, dy]): [x: number, y: number] => [MARKET.x + dx, MARKET.y + dy]);
}

/**
 * Plots that the city keeps for what it will build there. Nobody buys them; a player who owned one before keeps it, and
 * can only sell it back.
 */
const kept = [
  // The Diamond District, on the hills beside Lake Park.
  ...[1, 2, 3, 4].map((y) => [8, y]),
  ...[0, 1, 3, 5, 6, 8, 9, 11, 13, 14].map((y) => [6, y]),
  [HOTEL.x, HOTEL.y],
  // The villas on the shore of Zare Vurez.
  ...SEA_VILLAS,
  ...STALLS,
  // Where people meet.
  ...SPOTS.flatMap(({ x, y, stands }) =>
    stands
      ? [
          [x, y],
          [stands.x, stands.y],
        ]
      : [],
  ),
] as [x: number, y: number][];

export const keptLand = kept.map(([x, y]) => ({ x, y }));
const keys = new Set(kept.map(([x, y]) => plotKey(x, y)));

export function isKept(x: number, y: number) {
  return keys.has(plotKey(x, y));
}
