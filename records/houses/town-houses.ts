/** Houses that players draw wall by wall, as they stand in town: on 2 × 2 plots in green districts. */
import type { PlotTile } from '../city.ts';
import {
  costOfHouse,
  type Direction,
  type HouseDesign,
  type HouseLevel,
  SIDE,
  UPPER,
} from './house-design.ts';

export const TOWN_HOUSE = 'house3d';
/** Distinguishes them from painted houses in the plot's record. */
const FORMAT = 3;

export const TOWN_HOUSE_BASE = 5_000;
/** Walls and pieces of floor. */
export const MIN_PARTS = 4;
/** The comfort per coin in hundredths of a per cent, and its limit, as for homes in the catalogue. */
const COMFORT = 2 / 100;
const MAX_COMFORT = 4_500;

export function townHouseCost(design: HouseDesign) {
  return TOWN_HOUSE_BASE + costOfHouse(design);
}

export function townHouseComfort(cost: number) {
  return Math.min(MAX_COMFORT, Math.round(COMFORT * cost));
}

export function isTooSmallForTown({ w = [], f = [] }: HouseDesign) {
  return Math.min(w.length, f.length) < MIN_PARTS;
}

/** The design in the format of a plot's record. */
export function asTownHouse(design: HouseDesign): NonNullable<PlotTile['design']> {
  return { v: FORMAT, ...design } as object;
}

export function townHouseOn({ item, design }: Pick<PlotTile, 'item' | 'design'>) {
  return item === TOWN_HOUSE && design ? (design as object as HouseDesign) : null;
}

/** The wall behind a piece after one quarter turn. */
const NEXT_WALL = [2, 3, 1, 0];

/** Rotates a house by quarter turns. The first turn maps the x axis to the y axis. */
export function h4Rot(design: HouseDesign, quarters: number): HouseDesign {
  let turned = design;
  for (let turn = 0; turn < ((quarters % 4) + 4) % 4; turn++) turned = turnedOnce(turned);
  return turned;
}

function turnedOnce(design: HouseDesign): HouseDesign {
  const upper = UPPER.flatMap((key) => (design[key] ? [[key, levelTurned(design[key])]] : []));
  return { ...design, ...levelTurned(design), ...Object.fromEntries(upper) };
}

function levelTurned({ w = [], o = [], f = [], g = [] }: HouseLevel): HouseLevel {
  return {
    w: w.map(([x, y, direction, ...paint]) => [...segmentTurned(x, y, direction), ...paint]),
    o: o.map(([x, y, direction, ...piece]) => [...segmentTurned(x, y, direction), ...piece]),
    f: f.map(([x, y, code]) => [SIDE - 1 - y, x, code]),
    g: g.map(([x, y, code, turn = 0, ...look]) => [SIDE - 1 - y, x, code, NEXT_WALL[turn] ?? 0, ...look]),
  };
}

function segmentTurned(x: number, y: number, direction: Direction): [number, number, Direction] {
  return direction === 'h' ? [SIDE - y, x, 'v'] : [SIDE - 1 - y, x, 'h'];
}
