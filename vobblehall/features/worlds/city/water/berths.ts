import type { Sailing } from './coast.ts';
import { EDGE, PIERS } from './harbour.ts';

/** The number of boats on each side of a pier, and the distance between them in plots. */
const A_SIDE = 5;
const BERTH_SPACING = 0.66;
/** The distance from the middle of a pier to that of a boat, in plots. */
const PIER_DISTANCE = 0.68;

/** The city's own boats, by berth. */
const CITY_BOATS = new Map([
  [1, 'boat_classic'],
  [4, 'boat_sail'],
  [6, 'kb_fishing'],
  [8, 'boat_catamaran'],
  [11, 'boat_speedboat'],
  [13, 'kb_tug'],
  [15, 'boat_sail'],
  [16, 'boat_classic'],
  [20, 'kb_fishing'],
  [23, 'boat_catamaran'],
]);

/** All berths at the piers. Those nearest to the quay come first. */
const BERTHS = Array.from({ length: 2 * A_SIDE * PIERS.length }, (_, berth) => {
  const side = Math.floor(berth / PIERS.length) % 2 ? 1 : -1;
  const place = Math.floor(berth / (2 * PIERS.length));
  const pier = PIERS[berth % PIERS.length] as number;
  return lying(EDGE + 0.5 + BERTH_SPACING * place, pier + PIER_DISTANCE * side, (7 * berth) % 5 < 3);
});
const FREE_BERTHS = BERTHS.filter((_, berth) => !CITY_BOATS.has(berth));

export const MOORED = [...CITY_BOATS].flatMap(([berth, code]) => {
  const place = BERTHS[berth];
  return place ? [{ ...place, code }] : [];
});

/** Where a player's yacht lies. If the berths are full, it anchors off the southern beach. */
export function atPier(berth: number): Sailing {
  return FREE_BERTHS[berth] ?? atAnchor(berth - FREE_BERTHS.length);
}

/** Where a megayacht lies: across the head of a pier. */
export function atHead(berth: number): Sailing {
  const pier = PIERS[berth];
  return pier ? lying(EDGE + 3.72, pier, berth % 2 === 0) : atAnchor(2 * berth);
}

function atAnchor(berth: number) {
  const row = berth % 9;
  const column = 67.8 + 0.5 * ((5 * row) % 4) + 2.1 * (Math.floor(berth / 9) % 2);
  return lying(column, 50.5 + 2.6 * row, row % 3 > 0);
}

function lying(x: number, y: number, isUpCoast: boolean): Sailing {
  return { x, y, facing: isUpCoast ? 'nz' : 'pz', speed: 0, presence: 1 };
}
