import { SPOTS } from './meeting-points.ts';
import { plotKey } from './plots.ts';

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

export const HOTEL = { item: 'korlhotel', x: 43, y: 35 };

const MARKET = { x: 35, y: 19 };

const [near, far] = [placesAround(2), placesAround(3)];

/**
 * Plots for the stalls of agents around Market Square, nearest first. The Trade House, on the last plot of the outer
 * ring, hides the plot behind it, which is therefore used last.
 */
export const STALLS = [...near.slice(0, -1), ...far.slice(0, -1), ...near.slice(-1)];

/** Every second plot of a ring around the square, from back to front. */
function placesAround(ring: number) {
  const line = Array.from({ length: 2 * ring + 1 }, (_, index) => index - ring);
  return line
    .flatMap((dx) => line.map((dy) => [dx, dy] as const))
    .filter(([dx, dy]) => Math.max(Math.abs(dx), Math.abs(dy)) === ring && (dx + dy) % 2 === 0)
    .sort(([dx, dy], [otherX, otherY]) => dx + dy - otherX - otherY)
    .map(([dx, dy]): [x: number, y: number] => [MARKET.x + dx, MARKET.y + dy]);
}

/** Plots reserved for the city's own buildings. Players can't buy them, but those who already own one keep it. */
const reservedPlots = [
  // The Diamond District, on the hills next to Lake Park.
  ...[1, 2, 3, 4].map((y) => [8, y]),
  ...[0, 1, 3, 5, 6, 8, 9, 11, 13, 14].map((y) => [6, y]),
  [HOTEL.x, HOTEL.y],
  ...SEA_VILLAS,
  ...STALLS,
  ...SPOTS.flatMap(({ x, y, stands }) =>
    stands
      ? [
          [x, y],
          [stands.x, stands.y],
        ]
      : [],
  ),
] as [x: number, y: number][];

export const reservedLand = reservedPlots.map(([x, y]) => ({ x, y }));
const keys = new Set(reservedPlots.map(([x, y]) => plotKey(x, y)));

export function isReserved(x: number, y: number) {
  return keys.has(plotKey(x, y));
}
