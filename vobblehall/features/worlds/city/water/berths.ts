import { EDGE, PIERS } from './harbour.ts';

/** The distance between two boats on the same side of a pier, in plots. */
const BERTH_SPACING = 0.66;
/** The distance from the middle of a pier to that of a boat, in plots. */
const PIER_DISTANCE = 0.68;

/** The boats that always lie at the piers, by berth. Berths nearest to the quay come first. */
const CITY_BOATS = [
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
] as const;

export const MOORED = CITY_BOATS.map(([berth, code]) => {
  const side = Math.floor(berth / PIERS.length) % 2 ? 1 : -1;
  const place = Math.floor(berth / (2 * PIERS.length));
  const pier = PIERS[berth % PIERS.length] as number;
  return {
    code,
    x: EDGE + 0.5 + BERTH_SPACING * place,
    y: pier + PIER_DISTANCE * side,
    facing: (7 * berth) % 5 < 3 ? 'nz' : 'pz',
  };
});
