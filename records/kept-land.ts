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
