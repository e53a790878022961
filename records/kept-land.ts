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

/**
 * Plots that the city keeps for what it will build there. Nobody buys them; a player who owned one before keeps it, and
 * can only sell it back.
 */
const kept = [
  // The Diamond District, on the hills beside Lake Park.
  ...[1, 2, 3, 4].map((y) => [8, y]),
  ...[0, 1, 3, 5, 6, 8, 9, 11, 13, 14].map((y) => [6, y]),
  // The hotel.
  [43, 35],
  // The villas on the shore of Zare Vurez.
  ...SEA_VILLAS,
  // Where people meet: Town Square, the pier, the gate of the theme park, Market Square, Arts Plaza, the square of the
  // old town, Green Park and the barbecue of the suburbs.
  ...[
    [35, 33],
    [60, 38],
    [41, 38],
    [35, 19],
    [19, 35],
    [35, 51],
    [51, 35],
    [27, 11],
  ],
] as [x: number, y: number][];

export const keptLand = kept.map(([x, y]) => ({ x, y }));
const keys = new Set(kept.map(([x, y]) => plotKey(x, y)));

export function isKept(x: number, y: number) {
  return keys.has(plotKey(x, y));
}
